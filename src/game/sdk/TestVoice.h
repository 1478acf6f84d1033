#pragma once

#include "engine/runtime/TestPlatform.h"
#include "engine/runtime/text.h"

// A fake voice service. It talks to the game through a test's extension.
class TestVoice {
public:
    explicit TestVoice(TestExtension& extension) : extension(extension) {}

    void logIn() const {
        tell("SDKINITED");
        tell("Login");
    }
    void tell(std::string_view type, int code = 0, const std::string& data = "") const {
        extension.report(jsonObject({{"callbackType", std::string{type}}, {"code", code}, {"data", data}}));
        extension.deliver();
    }
    void recognise(const std::string& text, const std::string& url, int voicetime) const {
        tell("voice_message", 0, jsonObject({{"text", text}, {"url", url}, {"voicetime", voicetime}}));
    }

    // `calls` and `played` both clear the list of calls.
    std::vector<std::string> calls() const { return std::exchange(extension.calls, {}); }
    std::vector<std::string> played() const { // the messages' addresses
        std::vector<std::string> addresses;
        for (const std::string& call : calls())
            if (const Fields<'"'> parts{call}; parts[0] == "orvanevoiceplayAudio(") addresses.emplace_back(parts[1]);
        return addresses;
    }

private:
    TestExtension& extension;
};
