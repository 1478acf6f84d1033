#pragma once

#include "game/login/Session.h"
#include "launcher/Vrell_Mobile.h"

#include <filesystem>
#include <span>

struct LaunchOptions {
    static constexpr const char* usage = "[--server HOST:PORT] [--assets DIR] [--data DIR] [--cdn URL [--cashurl URL]]";
    // `words` are the arguments after the program's name. `assets` is the default for --assets. Throws if an argument is wrong.
    static LaunchOptions parse(std::span<char* const> words, std::filesystem::path assets = "build/world");

    std::optional<ServerAddress> server;
    std::filesystem::path assets;
    std::filesystem::path data;      // empty: folders among the user's documents
    StartParameters start;           // used unless the update service gives others
    std::vector<std::string> others; // the arguments that are no options

    // Development builds only: the address of all web services, the certificate to trust in place of the system's, and the public key of updates.
    std::string web;
    std::filesystem::path trusted;
    std::string updateKey;
};

// A client with the parts of the real device. TestDevice is the same for tests.
class Device {
public:
    enum Screen {
        window,   // for a player
        none,     // for a robot: nothing is drawn or played
        simulated // like `none`, but every run is the same: a TestClock, a TestSocket, a fixed seed and no worker thread
    };
    Device(const LaunchOptions&, Screen);

private:
    Client client;
};
