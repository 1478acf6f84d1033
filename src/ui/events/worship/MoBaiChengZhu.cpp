#include "ui/events/worship/MoBaiChengZhu.h"

#include "engine/config/BdfManager.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "game/creatures/enumCreature.h"
#include "game/creatures/roleModels.h"
#include "game/creatures/shownNames.h"
#include "game/guide/guideManager.h"
#include "game/quests/Worship.h"
#include "game/script/notice.h"
#include "game/script/orders.h"
#include "ui/widgets/wornLooks.h"

namespace events {

namespace {

// Rounds first, because a `double` such as 0.29 isn't exact.
int millionthsOf(double share) { return int(std::lround(share * 1e6)); }
std::string percentRoundedDown(double share) { return toText(millionthsOf(share) / 10'000) + '%'; }
std::string percentRoundedUp(double share) { return toText((millionthsOf(share) + 9'999) / 10'000) + '%'; }

constexpr std::string_view noLord = "虚位以待";
constexpr DollLooks emptyThrone{.dress = 1122004, .weapon = 1122001};

DollLooks looksOfLord(const items::Inspected& lord) {
    DollLooks looks = looksOfWorn(
        lord.items, lord.wearer,
        {.female = lord.wearer.sex == enumCreature::SEX_FEMALE, .wingStep = [](int level) { return (level + 9) / 10; }});
    looks.shield = 0;
    return looks;
}

}

MoBaiChengZhu::MoBaiChengZhu() : Q8Dialog("mobaichengzhu") {
    constexpr float rightOfMiddle = 30;
    figure.setX(rightOfMiddle);
    get<Q8Panel>(2).addChild(information.panel); // in front of the figure
    information.toggleWith(get<Q8Button>(6));
    titleMark.hide();
    multiple.setRatio(0);

    get<Q8Button>(33).onTap([this] { asked.order("RefreshWard", 2); });
    get<Q8Button>(22).onTap([this] { asked.order("WorshipGetWard", 1); });
    get<Q8Button>(23).onTap([this] { worship(); });
    get<Q8Button>(43).onTap([this] {
        if (asked.order("WorshipGetWard", 2)) question.hide();
    });
    onCode(1, &MoBaiChengZhu::fill);
    onRelogin(*this, [this] {
        if (asked.isUnderWay()) Close(); // the server doesn't report whether it received the order
    });
    listen(items::Inspection::getme().worshipReplied, [this](const items::Inspected& other) { setCityOwnerInfo(other); });
}

void MoBaiChengZhu::onShow() {
    constexpr int worshipGuide = 48;
    guide::guideManager::getme().SetStudyByID(worshipGuide);
    quests::Worship::getme().m_bNpcMsg_7002 = false;
    combat::AutoPlay::getme().StopautoRoad();
}

void MoBaiChengZhu::fill(const Json& data) {
    asked.answered();
    constexpr int count = 31, refreshCost = 35, scorn = 24, support = 25;
    showLord(data.text("name"));
    const int done = data.number("worshipcnt"), allowed = data.number("maxcnt");
    get<Q8Label>(count).setText(toText(done) + '/' + toText(allowed));
    isUsedUp = done >= allowed;
    get<Q8Label>(refreshCost).setText(data.text("needgold"));
    multiple.setValue(data.real("multiple"), data.real("maxmultiple"));
    get<Q8Label>(scorn).setText(percentRoundedDown(data.real("scorn")));
    get<Q8Label>(support).setText(percentRoundedUp(data.real("support")));
    listExperience(data.list("multab"));
    showInPlace();
}

void MoBaiChengZhu::showLord(const std::string& name) {
    get<Q8Label>(5).setText(shownName(name));
    if (std::exchange(lord, name) == name) return;
    if (name == noLord) {
        titleMark.hide();
        figure.setLooks(emptyThrone);
    } else {
        items::Inspection::getme().requestOtherInfo(name, 0, items::Inspection::Origin::REQUEST_ORIGIN_WORSHIP);
    }
}

void MoBaiChengZhu::setCityOwnerInfo(const items::Inspected& owner) {
    if (owner.playerName != lord) return; // by now the city has another lord
    titleMark.setVisible(owner.titleId > 0);
    figure.setLooks(looksOfLord(owner));
}

void MoBaiChengZhu::listExperience(const std::vector<Json>& byMultiple) {
    constexpr int firstLabel = 26;
    constexpr std::size_t labels = 5;
    for (std::size_t i = 0; i < labels; ++i)
        get<Q8Label>(firstLabel + int(i)).setText(i < byMultiple.size() ? "经验：" + byMultiple[i].text("exp") : "");
}

void MoBaiChengZhu::worship() {
    constexpr int noneLeft = 1;
    if (isUsedUp) return notice(text("worshipMsg", noneLeft), get<Q8Button>(23));
    if (multiple.ratio() < 1) return question.show();
    question.hide();
    asked.order("WorshipGetWard", 2);
}

}
