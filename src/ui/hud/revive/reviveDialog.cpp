/*
 * Shows a dead player one of three forms, chosen by the server's code, and sends the request to
 * revive him. Each form fills its panel and either starts a countdown or stops the one before.
 * When a countdown ends, the common and the instance form ask every second, while the special form
 * asks once, with the server's own request. The buttons go through revive(), which notes the kind
 * of revival in lastType; onClose() reads it to decide whether the player leaves the instance.
 */
#include "ui/hud/revive/reviveDialog.h"

#include "engine/component/Ink.h"
#include "engine/component/doubleTap.h"
#include "engine/config/BdfManager.h"
#include "engine/config/TimerFormat.h"
#include "engine/config/mydb_gamecfg.h"
#include "game/creatures/MainPlayer.h"
#include "game/creatures/shownNames.h"
#include "game/hud/Hud.h"
#include "game/hud/Revival.h"
#include "game/items/ItemStore.h"
#include "game/login/Session.h"
#include "game/map/gamemap.h"
#include "game/script/orders.h"

namespace hud {

namespace {

// Sent with a Type as its argument: FuHuoQianDuan(1) asks for the revival point, FuHuoQianDuan(2)
// for the paid revival.
constexpr std::string_view reviveRequest = "FuHuoQianDuan";
constexpr Ink placeInk{0x0099FF};

// Indices in the section "system".
enum ReviveText { ingots = 22, killedBy = 177, youDied, secondsToRevival, killedByEnd, costs };

// The text goes in unescaped, so a name that could contain markup has to be escaped before it gets
// here.
std::string inFont(int size, std::string_view colour, std::string_view markup) {
    return formatText("<font size='%d' color='%s'>%s</font>", size, colour, markup);
}

std::string inPlainFont(std::string_view markup) { return inFont(28, "#ffffff", markup); }

// In the palace, during the contest for the city, nobody can buy a revival.
bool isInContestedPalace(std::string_view event) { return event == "LCZB" && gamemap::getme().m_szMapName == "Halvard皇宫"; }

// From level 5 on, the wait is three quarters, rounded to the nearest second with halves going up:
// 30 becomes 22.5 and then 23. Without a player the full time counts.
int waitInPalace(int seconds) {
    constexpr int shorterFromVipLevel = 5;
    const MainPlayer* player = MainPlayer::live();
    return player && player->vipLevel() >= shorterFromVipLevel ? int(std::lround(seconds * 0.75)) : seconds;
}

}

reviveDialog::reviveDialog() : Q8Dialog("revive") {
    setNoCloseBtn(true); // a dead player needs its buttons
    for (const int hiddenAtFirst : {8, 9, 10, 21, 25, 29})
        if (Q8Component* control = find(hiddenAtFirst)) control->hide();
    for (const auto& [label, size] : {std::pair{&message, 28.f}, {&killLine, 26.f}}) {
        label->setFontsize(size);
        label->setHVAlign("center");
        label->setWordWrap(true);
        label->setText("");
    }

    // Button 5 pays on the common form, 17 on the instance form and 24 on the special one. Only
    // the last two also set up the HUD anew. Buttons 6 and 15 ask for the free revival.
    paidButton.onTap([this] { revive(paid, false); });
    for (const int id : {17, 24}) get<Q8Button>(id).onTap([this] { revive(paid, true); });
    for (const int id : {6, 15}) get<Q8Button>(id).onTap([this] { revive(atRevivalPoint, false); });

    onCode(1, &reviveDialog::showCommonForm);
    onCode(2, &Q8Dialog::Close);
    onCode(3, &reviveDialog::showInstanceForm);
    onCode(4, &reviveDialog::showSpecialForm);

    // Code 2 is lost if the player is revived while the connection is down.
    listen(Session::getme().progressChanged, [this](Progress now) {
        // A player who is still dead keeps the dialog and its running countdown.
        if (now == PROG_GAME && MainPlayer::live() && !MainPlayer::getme().isDead()) Close();
    });
}

// Field 0 is the code itself, so "1+A+10+5+3" means killer A, 10 seconds, cost 5 and form 3.
// Fields may be missing: a bare "1" names no killer and gives the line for a death without one.
void reviveDialog::showCommonForm(const Fields<'+'>& fields) {
    enum { killerField = 1, secondsField, costField, formField };
    constexpr int insideInstance = 4;
    const std::string killer = shownName(fields[killerField]);
    const int form = fields.number(formField);
    commonPanel.setVisible(form != insideInstance);
    instancePanel.setVisible(form == insideInstance);

    if (form == insideInstance) {
        // This form has no countdown of its own. One left from an earlier form would go on and ask
        // for a revival.
        stopCountdown();
        showMapKillLine(killer);
    } else {
        placeButtons(form, fields.number64(costField));
        // This must be set before countDown(), which writes the first count at once and puts this
        // line above it.
        firstLine = fields.size() > killerField
                        ? text("system", killedBy) + inFont(28, "#00ffff", killer) + text("system", killedByEnd)
                        : text("system", youDied);
        countDown(fields.number(secondsField), {&reviveDialog::writeCommonCount, &reviveDialog::askUntilRevived});
    }
    show();
}

// Takes the name from the map table, unlike showKillLine(). A map without an entry there leaves
// the line empty.
void reviveDialog::showMapKillLine(const std::string& killer) {
    const stMapUiConfig* map = mydb_gamecfg::getme().mapUi.find(gamemap::getme().m_nMapID);
    killLine.setText(map ? "您在" + map->name + "被" + killer + "杀死了" : "");
}

// Form 2, for example, hides the paid button and the cost and puts the free button at 134. A form
// that isn't in the table leaves the buttons as they were.
void reviveDialog::placeButtons(int form, i64 cost) {
    struct Places {
        int form;
        std::optional<float> paidX, costX, freeX; // none: hidden
    };
    static constexpr Places forms[] = {{1, 30, 86, 228}, {2, {}, {}, 134}, {3, 134, 183, {}}};
    constexpr float buttonY = 225;
    const auto place = [](Q8Component& control, std::optional<float> x, float y) {
        control.setVisible(x.has_value());
        if (x) control.setPosition(*x, y);
    };

    if (const auto places = std::ranges::find(forms, form, &Places::form); places != std::end(forms)) {
        place(paidButton, places->paidX, buttonY);
        place(costLine, places->costX, costLine.y());
        place(freeButton, places->freeX, buttonY);
    }
    costLine.setText(text("system", costs) + toText(cost) + text("system", ingots));
    // This overrides what place() decided: a cost of 0 hides the line even in form 1, which has a
    // position for it.
    costLine.setVisible(cost > 0 && paidButton.visible());
}

void reviveDialog::showInstanceForm(const Json& data) {
    commonPanel.hide();
    instancePanel.show();
    // Serves the next tap only. The countdown below still ends with the usual request, whatever
    // FUNC says.
    buttonRequest = data.text("FUNC", "");
    showKillLine(data);
    showItemLine({.caption = 19, .count = 20, .offer = 21}, data);

    if (const int seconds = data.number("DJS", 0); seconds > 0) {
        countDown(seconds, {&reviveDialog::writeInstanceCount, &reviveDialog::askUntilRevived});
    } else {
        stopCountdown();
        instanceCount.setText("免费");
    }
    show();
}

void reviveDialog::showSpecialForm(const Json& data) {
    constexpr ItemLine itemLine{.caption = 26, .count = 27, .offer = 31};
    commonPanel.hide();
    get<Q8Panel>(23).hide(); // the instance form's buttons
    instancePanel.show();
    specialPanel.show();
    specialCount.show();
    specialRequest = data.text("FUNC", "");
    showKillLine(data);

    const std::string event = data.text("TYPE", "");
    std::string place = gamemap::getme().m_szMapName;
    int seconds = data.number("DJS", 0);
    if (isInContestedPalace(event)) {
        place = data.text("GongShou", ""); // the player's side in the contest
        seconds = waitInPalace(seconds);
        specialButton.hide();
        for (const int id : {itemLine.caption, itemLine.count, itemLine.offer}) get<Q8Label>(id).hide();
    } else {
        // An earlier form may have hidden the button in the palace.
        if (event == "LCZB") specialButton.show();
        showItemLine(itemLine, data);
    }
    get<Q8Label>(30).setText("倒计时结束后，您将在" + placeInk(place) + "复活点复活");

    if (seconds > 0) {
        countDown(seconds, {&reviveDialog::writeSpecialCount, &reviveDialog::askSpecialOnce});
    } else {
        // Without a wait the form shows 0 and sends nothing by itself; the request is left to the
        // button.
        stopCountdown();
        writeSpecialCount(0);
    }
    show();
}

void reviveDialog::showKillLine(const Json& data) {
    const std::string killer = shownName(data.text("KillerName", ""));
    killLine.setText("您在" + placeInk(gamemap::getme().m_szMapName) + "被" + red(killer) + "杀死了");
}

// One item is needed. A player with 2 sees "2/1" and no offer; a player with none sees only the
// offer to buy.
void reviveDialog::showItemLine(ItemLine line, const Json& data) {
    const int item = data.has("NeedItem") ? data["NeedItem"].number("index", 0) : 0;
    const int owned = items::ItemStore::getme().getItemCount(item);
    get<Q8Label>(line.count).setText(toText(owned) + "/1");
    get<Q8Label>(line.offer).setText("125元宝购买复活玫瑰");
    get<Q8Label>(line.caption).setVisible(owned > 0);
    get<Q8Label>(line.count).setVisible(owned > 0);
    get<Q8Label>(line.offer).setVisible(owned <= 0);
}

// Writes the first count at once, then one each second. From 2 it writes 2, 1 and 0, and calls the
// form's end with the 0. A new countdown replaces the old one together with its repeated request.
void reviveDialog::countDown(int seconds, CountdownForm form) {
    stopCountdown();
    (this->*form.write)(std::max(seconds, 0));
    left.start(std::max(seconds, 1), [this, form](int now) { // a count of 0 also ends after one second
        (this->*form.write)(now);
        if (now == 0) (this->*form.end)();
    });
}

void reviveDialog::stopCountdown() {
    left.stop();
    // Without this, a request that askUntilRevived() has begun to repeat would go on under the
    // next form.
    repeat.stop();
}

void reviveDialog::writeCommonCount(int seconds) {
    message.setText(inPlainFont(firstLine) + "<br>" + inFont(30, "#ff0000", toText(seconds)) +
                    inPlainFont(text("system", secondsToRevival)));
}

void reviveDialog::writeInstanceCount(int seconds) { instanceCount.setText(secondtofulltime(seconds)); }

void reviveDialog::writeSpecialCount(int seconds) { specialCount.setText(toText(seconds)); }

// Asks at once and then every second, until stopCountdown() or the end of the dialog. The type is
// noted only if tryOrder() succeeds.
void reviveDialog::askUntilRevived() {
    const auto ask = [this] {
        if (tryOrder(reviveRequest, int{atRevivalPoint})) lastType = atRevivalPoint;
    };
    ask();
    repeat = every(1s, ask);
}

// `ask` repeats a lost request. In the palace, a dead player has no button to repeat it himself.
void reviveDialog::askSpecialOnce() {
    // The server may give no request; then the countdown ends without asking for anything.
    if (specialRequest.empty()) return;
    ask(*this, specialRequest, int{atRevivalPoint});
    lastType = atRevivalPoint;
}

void reviveDialog::revive(Type type, bool setsUpHud) {
    // If the order fails, nothing else changes, so the server's own request is kept for the next
    // tap.
    if (!order(buttonRequest.empty() ? reviveRequest : buttonRequest, int{type})) return;
    buttonRequest.clear();
    lastType = type;
    if (Hud* hud = Hud::live(); hud && setsUpHud && !Revival::getme().lczb) hud->setUpAnew();
}

// It appears while he is fighting or fleeing by taps, and its paid button must not take one of those.
void reviveDialog::onShow() { dropTapsUntilRest(*this); }

// A player who hasn't paid leaves the instance, except in the contest for the city.
void reviveDialog::onClose() {
    // The flag is taken before the type is looked at, so that closing clears it after a paid
    // revival too. It then can't count for a later death.
    Revival* revival = Revival::live();
    const bool isInContest = revival && std::exchange(revival->lczb, false);
    if (Hud* hud = Hud::live(); hud && lastType != paid && !isInContest) hud->leaveInstance();
}

}
