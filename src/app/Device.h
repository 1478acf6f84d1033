#pragma once

#include "engine/runtime/updateService.h"
#include "game/login/Session.h"

#include <filesystem>
#include <span>

struct LaunchOptions {
    static constexpr const char* usage = "[--server HOST:PORT] [--assets DIR] [--data DIR] [--cdn URL [--cashurl URL]]";
    // `words` are the arguments after the program's name. Throws if an argument is wrong.
    static LaunchOptions parse(std::span<char* const> words, std::filesystem::path assets = "build/world");

    std::optional<ServerAddress> server;
    std::filesystem::path assets;
    std::filesystem::path data;      // empty: folders among the user's documents
    StartParameters start;           // used unless the update service gives others
    std::vector<std::string> others; // the arguments that aren't options

    // Only for development builds:
    std::string web;               // replaces the addresses of all web services
    std::filesystem::path trusted; // the certificate to trust instead of the system's
    std::string updateKey;         // the public key of updates
};

// The client on this computer or phone, for players and robots. Tests use `TestDevice` instead.
class Device {
public:
    enum Screen {
        window,   // for a player
        none,     // for a robot: nothing is drawn or played
        simulated // like `none`, but every run is the same
    };
    Device(const LaunchOptions&, Screen);

private:
    Client client;
};
