#pragma once

#include "engine/network/TestNetwork.h"
#include "game/login/worldRecords.h"

// A fake server for tests: it sends script commands and records the client's requests.
class TestScripts : public TestNetwork {
public:
    void script(std::string command) { push(stQuestScriptDataDecoder{.str = std::move(command)}); }
    std::vector<std::string> requests() const {
        std::vector<std::string> texts;
        for (const auto& request : sent<stQuestClientDataEncoder>()) texts.push_back(request.str);
        return texts;
    }
};
