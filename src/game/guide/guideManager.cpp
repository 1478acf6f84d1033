/*
 * Runs one guide at a time over the rows of the step table. Starting a guide closes the running
 * one, collects the new rows in `stepsLeft` and creates `run`; from then on `follow` looks in each
 * frame for the front row's control, and creates or drops `waiting` as the control appears or
 * vanishes. A tap removes the front row, and `goOnAfter` then continues with the next row,
 * switches to another guide or ends this one. Ended and closed guides both leave through `finish`,
 * which resets this shared state.
 */
#include "game/guide/guideManager.h"

#include "engine/component/Q8UIManager.h"
#include "engine/config/mydb_gamecfg.h"
#include "engine/runtime/log.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "game/guide/Target.h"
#include "game/items/ItemStore.h"
#include "game/map/gamemap.h"
#include "game/script/DialogCommands.h"
#include "game/script/orders.h"

namespace guide {

namespace {

constexpr int tokenGuide = 42, recoveryGuide = 68, valleyGuide = 250;
constexpr int slayerToken = 28, tokensForGuide = 12, tokenMap = 4006;
constexpr int questsGoOnBelowLevel = 49;
constexpr Milliseconds guidedHuntAfter = 5s;

bool leadsToShownDialog(int id) {
    constexpr int toTreasures[] = {1, 13, 14, 15, 16, 18, 20, 29}, toAchievements[] = {4, 17};
    return (std::ranges::count(toTreasures, id) && dialogIsShown("treasureSystemDialog")) ||
           (std::ranges::count(toAchievements, id) && dialogIsShown("AchievementDialog"));
}

Target targetOf(const stGuideStep& step) {
    const MainPlayer& player = MainPlayer::getme();
    const int item = player.isWarrior() ? step.itemid1 : player.isWizzard() ? step.itemid2 : step.itemid3;
    return {step.dialog, step.compType, step.compIndex, item};
}

// The buttons of a folded bar are `visible`, but outside the stage.
bool canBeSeen(const Q8Component& control) {
    const Rect stage{0, 0, stageWidth(), stageHeight()};
    return control.isOnScreen() && stage.contains(control.centreOnStage());
}

bool startsHunt(const stGuideStep& step) {
    const bool isPlain = step.compType != "point" && step.compType != "touchsheet" && step.compType != "panel3";
    return step.boguaji && isPlain && !isBubble(step) && !step.isforce;
}

}

std::optional<GuideSpot> spotOf(const stGuideStep& step) {
    if (step.compType != "point") return {};
    const Fields<'#'> fields{step.compIndex};
    const auto at = [&fields](std::size_t i) { return float(fields.number(i)); };
    // A plain "10#20" has no fields 2 to 5, which leaves the area empty, so taps count anywhere.
    // "10#20#0#0#100#50" limits them to 100 by 50 from the dialog's corner.
    const Rect area{at(2), at(3), at(4), at(5)};
    return GuideSpot{{at(0), at(1)}, area.empty() ? std::nullopt : std::optional{area}};
}

// Makes the control touchable while the step waits and remembers its former state, so that a tap
// can arrive even on a control that is otherwise not touchable.
guideManager::Waiting::Waiting(Q8Component& control)
    : control(&control), alive(control.lifeline()), wasTouchable(std::exchange(control.touchable, true)) {}

// The control may have been destroyed before the wait ends; `get` then returns null and nothing is
// restored.
guideManager::Waiting::~Waiting() {
    if (get()) control->touchable = wasTouchable;
}

void guideManager::listenToServer() {
    DialogCommands::getme().claim({.name = "guideManager"}, [](const ScriptMsg& message) {
        if (!message.code.empty()) getme().SetStudyByIDFromSever(leadingInt(message.code));
    });
}

guideManager::guideManager() : guidedata(mydb_gamecfg::getme().guideSteps) {
    Q8UIManager& dialogs = Q8UIManager::getme();
    scope.listen(dialogs.dialogShown, [this](Q8Dialog&) { follow(); });
    scope.listen(dialogs.dialogClosed, [this](Q8Dialog& dialog) { onDialogClosed(dialog); });
    scope.listen(items::ItemStore::getme().bagNews, [this](const items::stItem& item, items::BagNews news) {
        const bool isEnough = item.dwBaseID == slayerToken && item.dwCount >= tokensForGuide;
        if (news == items::BagNews::recounted && isEnough && gamemap::getme().m_nMapID == tokenMap) SetStudyByID(tokenGuide);
    });
}

bool guideManager::isForcing() const { return isGuiding() && isForced(*step()); }

Q8Component* guideManager::control() const { return waiting ? waiting->get() : nullptr; }

// Starting

void guideManager::SetStudyByID(int id, int sign) {
    if (!leadsToShownDialog(id)) ask("NewPlayerBubble", id, sign, 0);
}

void guideManager::SetStudyByQuestid(int quest, int status) {
    for (const stGuideStep& row : guidedata)
        if (row.questid == quest && row.qstatue == status) SetStudyByIDFromSever(row.id);
}

void guideManager::SetStudyByIDFromSever(int id) {
    closeForceGuide();
    // A guide that begins with a `showCp` row only toggles the main buttons' bar and starts the guide `nextid`. `met` prevents an
    // endless loop.
    for (std::vector<int> met; !std::ranges::count(met, id); id = stepsOfGuide(id).front()->nextid) {
        met.push_back(id);
        if (id == valleyGuide) openDialog("DravelGu", {.page = "study"}); // this dialog has its own tutorial
        if (!mayStart(id)) return;
        CurGuideId = id;
        const std::vector<const stGuideStep*> steps = stepsOfGuide(id);
        if (steps.empty()) return;
        if (!steps.front()->showCp) return begin(id);
        // The loop goes on with `nextid`. Its `front()` is valid because a guide without rows has
        // returned above.
        barWanted(false);
    }
}

std::vector<const stGuideStep*> guideManager::stepsOfGuide(int id) const {
    std::vector<const stGuideStep*> steps;
    for (const stGuideStep& row : guidedata)
        if (row.id == id) steps.push_back(&row);
    return steps;
}

bool guideManager::mayStart(int id) const {
    if (id == recoveryGuide) return ZyZhydshow && findControl({.kind = "MainIcon", .index = "main_yrewardsBtn"});
    return id != valleyGuide;
}

void guideManager::begin(int id) {
    // `follow` needs both `stepsLeft` and `run`, so they are set before the first call, which
    // spares the first step the wait for the next frame.
    stepsLeft = stepsOfGuide(id);
    run.emplace(id);
    for (const stGuideStep* row : stepsLeft) run->dialogs.push_back(Q8UIManager::getme().windowOf(row->dialog));
    run->scope.everyFrame([this] { follow(); });
    follow();
}

// The current step

// Called in each frame, because controls appear and disappear without a signal.
void guideManager::follow() {
    const stGuideStep* current = step();
    // Between a tap and `goOnAfter` the next row is already at the front, but must not be attached
    // yet.
    if (!current || betweenSteps) return;
    const Q8UIManager& dialogs = Q8UIManager::getme();
    const std::string_view window = dialogs.windowOf(current->dialog);
    const Q8Dialog* dialog = dialogs.findDialog(window);
    const bool isShown = dialog && dialog->visible();
    if (isShown) run->metDialog = window;

    Q8Component* found = findControl(targetOf(*current));
    // `missed` holds the step logged last, so a step whose control stays missing is logged once
    // and not in each frame.
    if (!found && isShown && std::exchange(run->missed, current) != current)
        filelog("guide", "no control for a step",
                formatText("dialog %s, index %s, type %s", current->dialog, current->compIndex, current->compType));
    if (found && (!canBeSeen(*found) || (dialog && dialog->isclosing))) found = nullptr;
    // The same control keeps its wait. Otherwise the old wait goes first, which also clears one
    // whose control has been destroyed.
    if (found && found == control()) return;
    detach();
    // `detach` emits `changed`, and a listener may have ended or replaced the guide; `current` is
    // then no longer the step.
    if (found && step() == current) attach(*found);
}

void guideManager::attach(Q8Component& target) {
    const stGuideStep& current = *step();
    const bool lacksSize = target.width() == 0 || target.height() == 0;
    if (lacksSize && current.width > 0 && current.height > 0) target.setSize(float(current.width), float(current.height));
    const std::optional<GuideSpot> spot = spotOf(current);
    // The tap and the hold on automatic fighting are both registered on `waiting->scope`, so they
    // end with this wait.
    waiting.emplace(target);
    target.watchTaps(
        waiting->scope, [this] { ontouchguild2(); }, spot && isArrow(current) ? spot->area : std::nullopt);
    SpecialGudeId = current.specsign;
    // A control that vanishes and returns attaches the same step again; `attached` keeps that from
    // scheduling a second hunt.
    if (std::exchange(run->attached, &current) != &current && startsHunt(current)) huntLater();
    if (current.bostop) combat::AutoPlay::getme().hold(waiting->scope);
    if (isForced(current)) closeOtherDialogs();
    changed();
}

void guideManager::detach() {
    if (!waiting) return;
    waiting.reset();
    changed();
}

void guideManager::closeOtherDialogs() const {
    // Without these, a dead player can't revive, and a gift and the first hero don't come.
    constexpr std::string_view spared[] = {"reviveDialog", "DengJiLiBao", "HeroOpenDialog"};
    const std::vector<std::string_view> own = run->dialogs; // a copy: a dialog that closes may start another guide
    for (Q8Dialog* dialog : Q8UIManager::shownDialogs(Layer::dialogs)) {
        const std::string_view name = dialog->DialogName();
        if (name == hudDialog || std::ranges::count(own, name) || std::ranges::count(spared, name)) continue;
        if (const DialogEntry* entry = dialog->entry(); entry && entry->rules.layer == Layer::panels) continue;
        if (name == "chatDialog") dialog->hide();
        else dialog->Close();
    }
}

// Automatic fighting starts even if the guide has ended or been replaced meanwhile.
void guideManager::huntLater() {
    if (!huntTimers) huntTimers.emplace();
    // `huntTimers` lies outside `run`, so ending the guide doesn't cancel this timer. If the guide
    // that scheduled it has ended, `itsRun` has expired, and a guide running by then is left
    // alone.
    huntTimers->after(guidedHuntAfter, [this, itsRun = run->scope.lifeline()] {
        if (!itsRun.expired()) closeForceGuide();
        combat::AutoPlay::getme().SetAutoAttack(true);
    });
}

// The next step begins after the control's own handlers, because they often create the next step's control.
void guideManager::ontouchguild2() {
    if (!isGuiding()) return;
    const stGuideStep* tapped = step();
    // The row goes before `detach` emits `changed`, so listeners already see the following step,
    // or null after the last.
    stepsLeft.erase(stepsLeft.begin());
    betweenSteps = true;
    run->scope.after(0ms, [this, tapped] { goOnAfter(*tapped); });
    detach();
}

void guideManager::goOnAfter(const stGuideStep& tapped) {
    betweenSteps = false;
    const stGuideStep* next = step();
    // An ordinary row continues this guide. A `showCp` row ends it as done, opens the bar and
    // starts the guide `nextid`.
    if (next && !next->showCp) return follow();

    // Taken before `finish`, because a listener of `ended` may start a guide whose first step sets
    // `SpecialGudeId`.
    const bool handsBack = SpecialGudeId == 0 && (tapped.complete == 0 || isBubble(tapped));
    finish(true);
    if (next) {
        barWanted(true);
        SetStudyByIDFromSever(next->nextid);
    } else if (handsBack && isQuestAreaVisible && isQuestAreaVisible() && MainPlayer::getme().level() < questsGoOnBelowLevel) {
        questMayGoOn(tapped.nextqstype);
    }
}

// Ending

void guideManager::closeForceGuide() { finish(stepsLeft.empty()); }

// `done` is also true for a guide closed between the tap on its last step and `goOnAfter`, as
// `stepsLeft` is empty by then. `run` is reset before `ended` is emitted, so the id is copied
// first and a listener may start another guide.
void guideManager::finish(bool done) {
    if (!run) return;
    const int id = run->id;
    run.reset();
    stepsLeft.clear();
    betweenSteps = false;
    detach();
    ended(id, done);
}

// A dialog that hasn't been shown yet doesn't end the guide: hidden dialogs are closed when they aren't used.
void guideManager::onDialogClosed(const Q8Dialog& dialog) {
    const Q8UIManager& dialogs = Q8UIManager::getme();
    const std::string_view closed = dialog.DialogName();
    // Only the window of the current step counts, and only if it is the last one this run has seen
    // shown.
    if (!step() || dialogs.windowOf(step()->dialog) != closed || run->metDialog != closed) return;
    if (!dialogs.findDialog(closed)) closeForceGuide(); // if it is found, a new one has replaced it
}

}
