#pragma once

#include "app/TestClient.h"

namespace items::server {
struct Belongings;
}

// A hunt that goes on by itself through a night, on a moved clock and with the sample server, while everything happens that a night
// brings. What it finds wrong, it throws.
class Night {
public:
    Night();

    struct Hour {
        Milliseconds length = 1h; // of the hunt
        int mapChanges = 0, roleChanges = 0;
        int lostConnections = 0; // spread over the hunt
        bool minimised = false;
        bool stalls = false; // the device stands still for ten minutes
    };
    void pass(const Hour&); // ends with the hunter at rest, always at the same place and as the same role

    // At that place, of the client without the server.
    double memoryInUse() const; // bytes, with textures and letters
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
    std::optional<std::vector<double>> frameTimes; // only while they are measured, since they take memory themselves
    double serversMemory = 0;
    Id64 lastOwn; // the items that the hunter has from the start have lower ids
};
