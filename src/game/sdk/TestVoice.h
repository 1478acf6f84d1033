#pragma once

#include "game/sdk/voicesdk.h"

#include <vector>

// A voice service that is logged in and notes what it is asked. The test emits its signals.
struct TestVoice : voicesdk {
    TestVoice() { isLoggedIn = true; }

    void record(int chatChannel) override { calls.push_back("record " + std::to_string(chatChannel)); }
    void stoprecord() override { calls.emplace_back("stop"); }
    void cancelrecord() override { calls.emplace_back("cancel"); }
    void playAudio(const std::string& url) override { played.push_back(url); }

    std::vector<std::string> calls, played;
};
