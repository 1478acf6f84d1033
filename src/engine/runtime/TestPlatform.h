#pragma once

#include "engine/runtime/Platform.h"

#include <functional>
#include <map>

// Records each call as a text such as `record(4)`, runs the test's reaction to it, and returns the test's answer.
class TestExtension final : public NativeExtension {
public:
    std::vector<std::string> calls;
    std::map<std::string, std::string, std::less<>> answers; // as JSON, by the recorded text or by the function's name
    std::map<std::string, std::function<void(const std::vector<Argument>&)>, std::less<>> reactions; // by the function's name

    Json call(std::string_view function, const std::vector<Argument>& arguments) override {
        std::string noted{function};
        for (char before = '('; const Argument& argument : arguments)
            noted += std::exchange(before, ',') + std::visit([](const auto& value) { return written(value); }, argument);
        noted += arguments.empty() ? "()" : ")";
        calls.push_back(noted);
        if (const auto reaction = reactions.find(function); reaction != reactions.end()) reaction->second(arguments);
        auto answer = answers.find(noted);
        if (answer == answers.end()) answer = answers.find(function);
        return answer == answers.end() ? Json{} : Json::parse(answer->second);
    }

    static TestExtension& install(std::unique_ptr<NativeExtension>& place) {
        place = std::make_unique<TestExtension>();
        return static_cast<TestExtension&>(*place);
    }

private:
    static std::string written(bool value) { return value ? "true" : "false"; }
    static std::string written(int value) { return std::to_string(value); }
    static std::string written(const std::string& value) { return '"' + value + '"'; }
    static std::string written(const std::vector<std::string>& values) {
        std::string all;
        for (const std::string& value : values) all += (all.empty() ? "" : ",") + written(value);
        return '[' + all + ']';
    }
};

// Gives the client's `Platform` a TestExtension in place of each extension.
struct TestExtensions {
    Platform& platform = Platform::getme();
    TestExtension& device = TestExtension::install(platform.deviceExtension);
    TestExtension& voice = TestExtension::install(platform.voiceExtension);
    TestExtension& channel = TestExtension::install(platform.channelExtension);
    TestExtension& loader = TestExtension::install(platform.loaderExtension);
};
