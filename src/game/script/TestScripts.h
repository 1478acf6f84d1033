#pragma once

#include "engine/network/TestNetwork.h"
#include "game/login/worldRecords.h"
#include "game/script/notice.h"

// A fake server that sends script commands and records the client's requests.
class TestScripts : public TestNetwork {
public:
    void script(std::string command) { push(stQuestScriptDataDecoder{.str = std::move(command)}); }
    // The check number in a teleport request depends on the build, so "CHECK" replaces it.
    std::vector<std::string> requests() const {
        std::vector<std::string> texts;
        for (const auto& request : sent<stQuestClientDataEncoder>()) {
            const std::string& text = request.str;
            texts.push_back(text.starts_with("xfxmove(") ? "xfxmove(CHECK" + text.substr(text.find(',')) : text);
        }
        return texts;
    }
};

inline const std::string& shownNotice() { return stagenoticelabel::getme().nowHintStr(); } // empty if none is shown
