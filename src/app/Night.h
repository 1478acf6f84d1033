#pragma once

#include "app/TestClient.h"
#include "game/path/MapCell.h"

namespace items::server {
struct Belongings;
}

// Plays a night of hunting: the client fights monsters automatically, and loses connections, changes maps and so on meanwhile. Uses a test's
// clock and the sample server. Throws if something goes wrong.
class Night {
public:
    Night();

    struct Hour {
        Milliseconds length = 1h; // of the hunt
        int mapChanges = 0, roleChanges = 0;
        int lostConnections = 0; // spread over the hunt
        bool minimised = false;
        bool stalls = false; // the device sleeps for ten minutes
    };
    void pass(const Hour&); // ends with the same role, standing at the same place

    // Call these after `pass`. They don't count what the sample server uses.
    double memoryInUse() const; // in bytes, including the pages of pictures and letters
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

    TestClient game{PROG_GAME, TestClient::sampleServer};
    std::optional<std::vector<double>> frameTimes; // exists only during a measurement, since it uses memory too
    double serversMemory = 0;
    Id64 lastOwn; // the highest id of the items that the hunter has from the start
};
