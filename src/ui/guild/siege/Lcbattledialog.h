#pragma once

#include "engine/component/Q8Tab.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/display/AtlasHandle.h"
#include "ui/widgets/FirstAnswer.h"
#include "ui/widgets/HintBadges.h"
#include "ui/widgets/PaperDoll.h"
#include "ui/widgets/RewardRow.h"

namespace guild {

// The siege of the royal city: its date, the guilds that have signed up, and the rewards.
class Lcbattledialog final : public Q8Dialog {
public:
    static constexpr std::string_view dataRequest = "LCZB_clientopen";
    static bool admitsPlayer(); // shows a notice if the player's level is too low

    Lcbattledialog();

private:
    enum TabButton { eventTab = 6, rewardsTab = 7 };

    void landOnHint() override;
    void onHide() override { Close(); }

    void showEvent(const ScriptMsg&);
    void listGuilds(const ScriptMsg&);
    void askAgain();
    void signUpOrTravel();

    void processTabIndex();
    void initAwardPanel();
    void toggleRules();
    void hideHvdTips(const Touch&);

    Q8Tab& tabs = get<Q8Tab>(5);
    Q8Label& owner = get<Q8Label>(13);
    Q8Label& date = get<Q8Label>(15);
    Q8Button& action = get<Q8Button>(17);
    FirstAnswer purpose{action};
    Q8TouchSheet& guildSheet = get<Q8TouchSheet>(67);
    Q8Button& rulesButton = get<Q8Button>(94);
    Q8Panel& rulesPanel = get<Q8Panel>(42);
    HintBadges badges{*this, "hvd", {{eventTab, "hvd"}, {rewardsTab, "jl"}}};

    Image backdrop, rules;
    LateTexture backdropPicture, rulesPicture;
    std::vector<std::unique_ptr<Q8Label>> guildNames;
    std::optional<PaperDoll> outfit; // empty until the rewards page is first shown
    std::vector<RewardRow> rewards;
    bool isUnderSiege = false;
};

}
