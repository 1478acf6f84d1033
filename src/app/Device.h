#pragma once

#include "game/login/Session.h"
#include "launcher/Vrell_Mobile.h"

#include <filesystem>
#include <span>

// What the command line says.
struct LaunchOptions {
    static constexpr const char* usage = "[--server HOST:PORT] [--assets DIR] [--data DIR] [--cdn URL [--cashurl URL]]";
    static LaunchOptions parse(std::span<char* const> words); // without the program's name; throws

    std::optional<ServerAddress> server;
    std::filesystem::path assets = "build/world";
    std::filesystem::path data;      // empty: folders among the user's documents
    StartParameters start;           // counts until the launcher learns others
    std::vector<std::string> others; // the words that are no option

    // Development builds only: where all web services are, the certificate to trust in place of the system's, and whose updates.
    std::string web;
    std::filesystem::path trusted;
    std::string updateKey;
};

// A client that has been handed the parts of the real device, as TestDevice is one with a test's.
class Device {
public:
    enum Screen {
        window,   // for a player
        none,     // for a robot: nothing is drawn or heard
        simulated // the same, and every run is alike: a TestClock, a TestSocket, a fixed seed and no worker thread
    };
    Device(const LaunchOptions&, Screen);

private:
    Client client;
};
