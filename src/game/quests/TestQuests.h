#pragma once

#include "app/TestClient.h"
#include "game/map/TestMap.h"
#include "game/quests/Quests.h"
#include "game/quests/RowTaps.h"

namespace quests {

// A client whose character stands in the town. The server's scripts are ready.
struct TestQuests : TestClient {
    explicit TestQuests(int level = 60) {
        MainPlayer::getme().setLevel(level);
        script("opendialog`control`11");
        server.forget();
    }

    static std::string link(std::string_view command) { return formatText("去<a href='event:%s'>那里</a>", command); }
    static stQuestInfo quest(int id, int type, int status, std::string goal = link("sendluapack`Go")) {
        return {.id = id,
                .questtype = type,
                .endnpcid = 1,
                .questname = "任务",
                .targetdis = std::move(goal),
                .queststatus = i8(status)};
    }
    void give(const stQuestInfo& info) { server.push(stQuestCreate{info}); }
    void change(int id, int status, std::string goal = {}) {
        server.push(stQuestDoing{.id = id, .queststatus = i8(status), .str = std::move(goal)});
    }

    // Does a silent re-login, after which the server lists these quests.
    void comeBack(std::vector<stQuestInfo> quests) {
        TestMap::relogin();
        server.push(TestMap::record(TestMap::town, MainPlayer::getme().cell()));
        Session::getme().isReconnect = false;
        server.push(AvaterStageReadyEncoder{});
        server.forget();
        script("opendialog`control`11");
        server.push(stQuestLogin{u32(quests.size()), std::move(quests)});
    }

    // The requests since the last call, separated by blanks. A teleport is "fly:" and its command. Omits counts and guides.
    std::string asked() {
        std::string all;
        for (std::string request : requests()) {
            if (request.starts_with("huanrenwu_huoquhuanshu") || request.starts_with("NewPlayerBubble")) continue;
            if (request.starts_with("xfxmove")) request = "fly:" + Fields<'"'>{request}[1];
            all += (all.empty() ? "" : " ") + request;
        }
        server.forget();
        script("xfxreturn");
        answer(); // or the same request would be dropped as a repetition
        return all;
    }
};

}
