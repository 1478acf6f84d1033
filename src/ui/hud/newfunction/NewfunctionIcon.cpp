/*
 * Presents a new function in a popup that flies to the middle of the stage, stays there and flies
 * on to the control that opens the function. `SetNewinfo` starts this: it sets the guide manager's
 * flag, holds automatic play through the scope `showing` and schedules the next step by the
 * function's id. A touch or a timer leads to `hideFunction`, and the end of the flight to
 * `SetGuideFromNewfun`, which may start a guide and lets the quests go on. `NewFunction_hero` is a
 * simpler popup that only rests and flies.
 */
#include "ui/hud/newfunction/NewfunctionIcon.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "engine/display/Stage.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "game/guide/Target.h"
#include "game/guide/guideManager.h"
#include "game/hud/Hud.h"
#include "game/script/orders.h"

namespace hud {

namespace {

constexpr int heroFunction = 2, ringFunction = 4, waitingFunction = 5, wingFunction = 7;
constexpr Milliseconds flightIn = 1000ms, stay = 3s, flightOut = 500ms;

// Returns the table's own row and not a copy, because `presented` and the hero popup's timer go on
// pointing at it. An unknown id throws.
const stNewFunction& functionOfWish(const Wish& wish) {
    const std::vector<stNewFunction>& rows = mydb_gamecfg::getme().newFunctions;
    const auto row = std::ranges::find(rows, wish.number(), &stNewFunction::id);
    if (row == rows.end()) throw std::invalid_argument("no function has the id " + wish.argument);
    return *row;
}

// The control that opens the function.
const Q8Component* Getcompent(const stNewFunction& row) {
    // Translates the table's `typestr` into the kind that `findControl` is asked for. A type that
    // isn't listed gives null, and the popup then flies to {0, 0}.
    constexpr std::pair<std::string_view, std::string_view> kinds[] = {{"button", "button"},    {"panel", "panel"},
                                                                       {"label", "label"},      {"tabbutton", "tabbutton"},
                                                                       {"Topicon", "MainIcon"}, {"progressbar", "animation"}};
    for (const auto& [typestr, kind] : kinds)
        if (typestr == row.typestr) return guide::findControl({row.Uixmls, kind, row.comid});
    return nullptr;
}

Point inWholePoints(Point place) { return {std::trunc(place.x), std::trunc(place.y)}; }

}

NewfunctionIcon::NewfunctionIcon() : Q8Dialog("gongnengyugao") {
    // Listens on the stage's root, so that a touch outside the popup counts too.
    listen(Stage::getme().root.touched, [this](const Touch& touch) {
        if (touch.phase == Touch::began) endAtATouch();
    });
    onBack([this] { endAtATouch(); });
}

void NewfunctionIcon::onWish(const Wish& wish) { SetNewinfo(functionOfWish(wish)); }

// A forced guide closes the popup, but mustn't keep the first hero away.
void NewfunctionIcon::onClose() {
    // Must be worked out before the reset, because a filled `showing` is the sign that the
    // presentation wasn't over.
    const bool isHeroDue = showing && presented->id == heroFunction && MainPlayer::getme().currentHeroJob <= 0;
    // Ends the hold on automatic play and drops the timers that were set through this scope.
    showing.reset();
    if (isHeroDue && guide::guideManager::getme().isForcing()) openDialog("HeroOpenDialog");
}

void NewfunctionIcon::endAtATouch() {
    constexpr Milliseconds nextTouchAfter = 500ms;
    const Milliseconds now = Clock::getme().now();
    // After an accepted touch at 2000 ms, the next one counts from 2501 ms on.
    if (!showing || now <= deafUntil) return;
    // A touch during a forced guide is ignored before `deafUntil` is set, so it doesn't delay the
    // next one.
    if (guide::guideManager::getme().isForcing()) return;
    deafUntil = now + nextTouchAfter;
    hideFunction();
}

void NewfunctionIcon::SetNewinfo(const stNewFunction& row) {
    constexpr Milliseconds heroOpensAfter = 10s;
    // A wish that comes during a flight is dropped, and the running presentation goes on.
    if (flight.moving()) return;
    if (!row.botocenter) return Close();

    presented = &row;
    const bool waitsForTouch = row.id == heroFunction || row.id == waitingFunction;
    captionPanel.hide();
    askForTouch.setVisible(waitsForTouch);
    description.setText(row.dis);
    icon.show();
    icon.setBgImage(row.img, "1");

    const Point middle = inWholePoints(Point{stageWidth() - width(), stageHeight() - height()} * 0.5f);
    const Q8Component* preview = guide::findControl({.kind = "panel", .index = "290"});
    // Without the preview panel the flight starts at its own goal, so the popup simply appears in
    // the middle.
    flight.startAt(preview ? preview->toGlobal({}) : middle);
    flight.flyTo(middle, flightIn);

    guide::guideManager::getme().isGuiding_newfun = true;
    // Replaces the scope of an earlier presentation, so that its timers can't end this one.
    showing.emplace();
    combat::AutoPlay::getme().hold(*showing);
    // Without a touch, the hero's popup ends after 10 s. The waiting function's popup calls
    // `waitOn` after 4 s, 1 s of flight and 3 s of stay, and remains. The others show their
    // caption after 1 s and end 3 s later.
    if (row.id == heroFunction) showing->after(heroOpensAfter, [this] { hideFunction(); });
    if (row.id == waitingFunction) showing->after(flightIn + stay, [this] { waitOn(); });
    if (!waitsForTouch) showing->after(flightIn, [this] { Setlabelinfo(); });
}

void NewfunctionIcon::Setlabelinfo() {
    captionPanel.show();
    showing->after(stay, [this] { hideFunction(); });
}

void NewfunctionIcon::hideFunction() {
    const int function = presented->id;
    if (function == heroFunction) { // HeroOpenDialog resumes the quests when it closes
        // A touch may come while the popup is still flying in, so the flight is stopped before the
        // popup is hidden.
        flight.stop();
        hide();
        if (MainPlayer::getme().currentHeroJob <= 0) openDialog("HeroOpenDialog");
        else letQuestsGoOn(); // the player has got the hero in another way meanwhile
        return;
    }
    if (function == ringFunction || function == wingFunction) {
        // The server opens these functions' screens. The hidden popup still flies: its guide starts at the end of the flight.
        if (!orderAtEnd(ThisRole::getme(), function == ringFunction ? "showSpecialRingPanel" : "SendWing")) return;
        hide();
    } else if (flight.moving()) {
        // A touch neither cuts the flight in short nor starts the flight out a second time.
        return;
    }
    captionPanel.hide();
    const Q8Component* target = Getcompent(*presented);
    // For a control at {400, 300} and a popup 120 wide, the goal is {340, 300}.
    const Point goal = target ? inWholePoints(target->toGlobal({}) - Point{width() / 2, 0}) : Point{};
    flight.flyTo(goal, flightOut, [this] { SetGuideFromNewfun(); });
}

void NewfunctionIcon::SetGuideFromNewfun() {
    constexpr int wingGuide = 18; // the wing's own screen starts this guide
    guide::guideManager& guide = guide::guideManager::getme();
    hide(); // this lets automatic play go on
    const int id = presented->guideid;
    // The insertion comes last, so that a function is recorded only if its guide starts now. When
    // it is presented again, the insertion fails and the guide is skipped.
    if (id > 0 && id != wingGuide && PresentedFunctions::getme().guided.insert(presented->id).second)
        guide.SetStudyByIDFromSever(id);
    letQuestsGoOn();
}

// Automatic play and the quests go on, while the popup stays until the player touches the screen.
void NewfunctionIcon::waitOn() {
    // The new scope ends the hold on automatic play but keeps `showing` filled, without which
    // `endAtATouch` would ignore the touch that the popup waits for.
    showing.emplace();
    letQuestsGoOn();
}

void NewfunctionIcon::letQuestsGoOn() {
    guide::guideManager& guide = guide::guideManager::getme();
    // The flag is cleared as it is read, so the quests are told once for each presentation, even
    // if `waitOn` has done it before the flight out ends.
    if (std::exchange(guide.isGuiding_newfun, false)) guide.functionPresented();
}

NewFunction_hero::NewFunction_hero() : Q8Dialog("gongnengyugao_hero") {}

void NewFunction_hero::onWish(const Wish& wish) { SetNewinfo_hero(functionOfWish(wish)); }

void NewFunction_hero::SetNewinfo_hero(const stNewFunction& row) {
    constexpr Point start{623, 203};
    if (flight.moving()) return;
    icon.setBgImage(row.img, "1");
    flight.startAt(start);
    // A new wish during the rest starts the second afresh.
    rest.stop();
    rest = after(1s, [this, &row] { hideFunction(row); });
}

void NewFunction_hero::hideFunction(const stNewFunction& row) {
    constexpr float gap = 57;
    const Q8Component* target = Getcompent(row);
    // For a control at x 100 that is 80 wide, the goal's x is 237, which is 57 points beyond its
    // right edge.
    const Point goal = target ? inWholePoints(target->toGlobal({}) + Point{target->width() + gap, 0}) : Point{};
    flight.flyTo(goal, flightOut, [this] { hide(); });
}

// `HeroDialog` may hide the popup before its flight ends.
void NewFunction_hero::onHide() {
    rest.stop();
    flight.stop();
    // Reported here and not at the end of the flight, so that a popup that is hidden early is
    // reported as well.
    PresentedFunctions::getme().heroFunctionPresented();
}

}
