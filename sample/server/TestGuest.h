#pragma once

#include "engine/network/frames.h"
#include "engine/runtime/TestDevice.h"
#include "server/SampleServer.h"

#include <thread>

// A sample server without a client and without the features; see `Realm::installFeatures`.
struct Host : TestDevice {
    SampleServer server;
    Realm& realm = server.realm;
};

// A bare connection, logged in as one character.
class Guest {
public:
    Guest(Host& host, std::string name) : host(host) {
        socket->connect("127.0.0.1", host.server.port());
        while (socket->state() == Socket::State::connecting) socket->poll();
        const UserTokenDeocder& token = host.realm.token;
        say(AvaterLoginEncoder{.tokencheck = token.tokencheck, .logintoken = token.logintoken, .szPlayerName = name});
        id = heard<InitGameStageDecoder>().at(0).dwTmpId;
    }
    static Guest ready(Host& host, std::string name) {
        Guest guest{host, std::move(name)};
        guest.say(AvaterStageReadyEncoder{});
        return guest;
    }

    // Each of `say`, `step`, `listen` and `ask` first clears `bytes`, then collects there what the server sends.
    void say(const auto& message) {
        socket->write(writer.frame(message));
        listen(0ms);
    }
    void step(int dir, MapCell to) { say(AvaterMoveEncoder{i8(dir), 1, u16(to.x), u16(to.y), 0, 0, MoveType::run}); }
    void listen(Milliseconds time) {
        bytes.clear();
        host.clock.pass(time);
        for (int round = 0; round < 2; ++round) awaitEcho(); // a poll may send more after the first echo
    }

    template <class Record> std::vector<Record> heard() const {
        std::vector<Record> records;
        FrameCutter cutter;
        cutter.feed(bytes);
        for (RawMessage message; cutter.next(message) == FrameCutter::Found::message;)
            if (message.id == Record::value) records.push_back(message.as<Record>());
        return records;
    }

    std::vector<std::string> commands() const {
        std::vector<std::string> texts;
        for (const auto& command : heard<stQuestScriptDataDecoder>()) texts.push_back(command.str);
        return texts;
    }
    std::vector<std::string> ask(std::string request) {
        say(stQuestClientDataEncoder{.str = std::move(request)});
        return commands();
    }

    CreatureId id = 0;
    Bytes bytes;

private:
    void awaitEcho() {
        const std::size_t before = heard<stCretPing>().size();
        socket->write(writer.frame(stCretPing{}));
        for (int tries = 0; heard<stCretPing>().size() == before; ++tries) {
            if (tries > 0) std::this_thread::sleep_for(1ms);
            if (tries > 10'000) throw std::runtime_error("the server is silent");
            host.server.poll(host.clock.now());
            socket->poll();
            for (auto came = socket->read(); !came.empty(); came = socket->read())
                bytes.insert(bytes.end(), came.begin(), came.end());
        }
    }

    Host& host;
    std::unique_ptr<Socket> socket = Socket::ofDevice();
    FrameWriter writer;
};

MapPlace placeOf(const auto& record) { return {record.location.mapid, {record.location.ncurx, record.location.ncury}}; }
