#pragma once

#include "engine/network/TestNetwork.h"
#include "game/login/worldRecords.h"

// The server's end of the connection, for a test that speaks with the scripts' words.
class TestScripts : public TestNetwork {
public:
    void script(std::string command) { push(stQuestScriptDataDecoder{.str = std::move(command)}); }
    std::vector<std::string> requests() const {
        std::vector<std::string> texts;
        for (const auto& request : sent<stQuestClientDataEncoder>()) texts.push_back(request.str);
        return texts;
    }
};
