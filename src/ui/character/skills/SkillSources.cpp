/*
 * Chooses two places where the player can get books or experience for a skill, and takes the
 * player there. `showWaysOf` stores a way in each link; a later tap passes that way to `follow`.
 * The dialog closes only if `follow` reports success, so a refusal leaves the player where they
 * were. The panel for a missing book has its own buttons to the mall and the bookshop.
 */
#include "ui/character/skills/SkillSources.h"

#include "engine/component/Q8Button.h"
#include "engine/component/Q8UIManager.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/hud/GameData.h"
#include "game/hud/gates.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "game/travel/Travel.h"
#include "ui/widgets/travelLink.h"

namespace character {

namespace {

// The request for the hall's data goes out only when this call opens the hall; one already on
// screen is left as it is.
bool showRewardHall() {
    if (dialogIsShown("YunRewardHallDialog")) return true;
    if (!hud::openOrAlert("YunRewardHallDialog")) return false;
    askFor("YunRewardHallDialog", "huodong_mianban");
    return true;
}

bool travelToLibrary(int link) {
    // The notice below repeats both limits in words, so they must change together. Level 70 on day
    // 1 is still refused.
    constexpr int leastLevel = 62, firstDay = 2;
    const MainPlayer& player = MainPlayer::getme();
    if (player.level() >= leastLevel && player.m_nCreateday >= firstDay) return followTravelLink(LinkBase::character, link);
    notice("藏经阁任务等级62级，角色创建第2天才可接取");
    return false;
}

void travelToBookShop() {
    constexpr int leastLevel = 75;
    if (MainPlayer::getme().level() < leastLevel) notice("书店75级开放");
    else travel::Travel::getme().excuteScript("findnpc`165`42`30");
}

}

// Gifts already taken drop out and the library fills in. Only the first way can be `none`, when
// both gifts are gone.
std::array<SkillSources::Way, 2> SkillSources::waysOf(bool comesAsGift, bool hasGotFirstCharge, bool hasGotLoginAward) {
    if (!comesAsGift) return {Way::library, Way::mall};
    if (hasGotFirstCharge) return {hasGotLoginAward ? Way::none : Way::rewardHall, Way::library};
    return {Way::firstTopUp, hasGotLoginAward ? Way::library : Way::rewardHall};
}

SkillSources::SkillSources(Q8Dialog& frame) : frame(frame) {
    for (Link& link : links) {
        link.pointer.stop();
        // The link is captured by reference, so a tap follows the way set last, not the one at
        // construction.
        link.button.onTap([&frame, &link] {
            if (follow(link.way, link.button.ID)) frame.Close();
        });
    }
    frame.get<Q8Button>(886).onTap([&frame] {
        if (follow(Way::mall, 0)) frame.Close();
    });
    frame.get<Q8Button>(887).onTap([this] { hideLackOfBook(); });
    frame.get<Q8LabelButton>(891).onTap(travelToBookShop);
}

void SkillSources::showWaysOf(int skill) {
    constexpr int giftSkills = 18, beforeCaptions = 19;
    const hud::GameData& data = hud::GameData::getme();
    const auto ways =
        waysOf(textHoldsId("skillMsg", giftSkills, skill), data.hasGotFirstCharge.get(), data.hasGotLoginAward.get());
    for (std::size_t i = 0; i < links.size(); ++i) {
        Link& link = links[i];
        link.way = ways[i];
        link.button.setVisible(link.way != Way::none);
        link.pointer.setVisible(link.way != Way::none);
        // The order of `Way` fixes the texts: `firstTopUp` reads text 20 and `mall` text 23.
        if (link.way != Way::none) link.button.setText(text("skillMsg", beforeCaptions + int(link.way)));
    }
    frame.get<Q8Label>(707).setVisible(ways[0] != Way::none);
}

void SkillSources::showLackOfBook() {
    constexpr Milliseconds quickly = 300ms;
    lackPanel.show();
    const Milliseconds now = Clock::getme().now();
    // The time is stored on every call, so the gap is measured from the latest one: 200 ms after
    // it the links light up, 300 ms after it they don't.
    const std::optional<Milliseconds> before = std::exchange(lastLack, now);
    if (!before || now - *before >= quickly) return;
    for (Link& link : links)
        if (link.way != Way::none) link.pointer.start(2);
}

bool SkillSources::follow(Way way, int link) {
    switch (way) {
    case Way::firstTopUp: return hud::openOrAlert("FirstAndDailyTopUp");
    case Way::rewardHall: return showRewardHall();
    case Way::library: return travelToLibrary(link);
    case Way::mall: return hud::openOrAlert("malldialog", {.page = "skillbooks"});
    case Way::none: break;
    }
    return false;
}

}
