#pragma once

#include "app/TestClient.h"
#include "game/path/MapCell.h"

namespace items::server {
struct Belongings;
}

// Plays a night of automatic fighting, with lost connections, changes of map and more. Uses a test's clock and the sample server.
// Throws if something goes wrong.
class Night {
public:
    Night();

    struct Hour {
        Milliseconds length = 1h;
        int mapChanges = 0, roleChanges = 0;
        int lostConnections = 0;
        bool minimised = false;
        bool stalls = false; // the device sleeps for ten minutes
    };
    void pass(const Hour&);

    // Call these after `pass`. They don't count what the sample server uses.
    double memoryInUse() const; // in bytes, including textures
    double frameOfTheHunt();    // the median frame's processor time in milliseconds

private:
    void rest(Milliseconds);
    void frame();
    void become(std::size_t role);
    void travel(int map, MapCell);
    items::server::Belongings& belongings();
    void sellLoot();
    void openEveryDialog();
    void followQuests();
    void hunt(Milliseconds, int lostConnections);
    void loseConnection();

    TestClient game{PROG_GAME, TestClient::sampleServer, Platform::android};
    std::optional<std::vector<double>> frameTimes; // exists only while `frameOfTheHunt` measures
    double serversMemory = 0;
    Id64 lastOwn; // the character's highest item id at the start; items with higher ids are loot
};
