#include "Phone.h"

#include "engine/runtime/RequestController.h"
#include "engine/runtime/TestPlatform.h"
#include "server/SampleChannel.h"
#include "server/Visitor.h"

namespace {

// Answers a phone's web requests without a network.
class PhonesRequests final : public RequestController {
    void requestdata(const Scope& owner, WebRequest request, std::function<void(Reply)> then) override {
        const bool isOrder = request.url.ends_with("/InitOrder.php");
        owner.after(100ms, [this, isOrder, then = std::move(then)] { then(isOrder ? std::to_string(++orders) : ""); });
    }

    int orders = 0;
};

}

void becomePhone(Platform::System system, Realm* realm) {
    TestExtensions native;
    native.platform.system = system;
    Client::current().put<RequestController>(std::make_unique<PhonesRequests>());
    WebServices::getme().pay = WebServices::getme().push = "https://phone.test/";

    native.device.answers = {{"getDeviceID", R"("sample phone")"}, {"getDeviceToken", R"("<0123 4567>")"}};
    TestExtension& channel = native.channel;
    const auto tell = [&channel](const char* callback, const std::string& told) {
        return [&channel, callback, told](const auto&) { channel.report(callback, told); };
    };
    channel.answers = {{"getChannelLabel", '"' + std::string{SampleChannel::label} + '"'}};
    channel.reactions = {
        {"init", tell("onInit", R"({"code": 1})")},
        {"login", tell("onLogin", formatText(R"({"code": 1, "user": {"channelUserId": "%s", "token": "%s"}})",
                                             SampleChannel::user, SampleChannel::token))},
        {"logout", tell("onLogout", R"({"code": 1, "msg": "noLogin"})")},
        {"exit", tell("onGameExit", "{}")},
        {"pay",
         [&channel, realm](const std::vector<NativeExtension::Argument>& order) {
             channel.report("onPay", R"({"code": 1})");
             if (!realm) return;
             for (Visitor* visitor : realm->visitors) visitor->answer(formatText("Paid(%d)", std::get<int>(order.at(0))));
         }},
    };

    TestExtension& voice = native.voice;
    voice.reactions = {
        {"orvanevoiceinit",
         [&voice](const auto&) {
             voice.report(R"({"callbackType": "SDKINITED", "code": 0})");
             voice.report(R"({"callbackType": "Login", "code": 0})");
         }},
        {"orvanevoicestoprecord",
         [&voice](const auto&) {
             voice.report(R"({"callbackType": "voice_message", "code": 0,
                              "data": {"text": "一起去打野狼", "url": "https://voice.test/1", "voicetime": 1500}})");
         }},
        {"orvanevoiceplayAudio", [&voice](const auto&) { voice.report(R"({"callbackType": "playend", "code": 0})"); }},
    };
}
