#pragma once

#include "engine/component/Q8Component.h"
#include "engine/config/featureRows.h"

#include <optional>
#include <span>

class Q8Dialog;

namespace guide {

// The tutorial. A guide's steps are the rows of `mydb_gamecfg::guideSteps` with its id. A step points at a control and waits for
// a tap on it; while the control isn't on screen, the step is pending.
class guideManager : public One<guideManager, Lifetime::role> {
public:
    static void listenToServer(); // call it once, at the start
    guideManager();

    void SetStudyByIDFromSever(int id);             // closes the running guide, then starts this one if it may start
    void SetStudyByID(int id, int sign = 1);        // asks the server, which starts the guide if it is due
    void SetStudyByQuestid(int quest, int status);  // starts the guide that the table names for this quest and status
    void ontouchguild2();                           // ends the waiting step, as a tap on its control does
    void closeForceGuide();                         // ends the guide
    void cancelAutoAttack() { huntTimers.reset(); } // some steps start automatic fighting after 5 s; this prevents it

    bool isGuiding() const { return waiting.has_value(); }                                      // a step waits for its tap
    bool isForcing() const;                                                                     // a forced step waits for its tap
    bool holdsBar() const { return isGuiding() && step()->bohideshow == 1; }                    // the main buttons must not fold
    const stGuideStep* step() const { return stepsLeft.empty() ? nullptr : stepsLeft.front(); } // waiting or pending
    Q8Component* control() const;                                                               // null unless a step waits

    std::span<const stGuideStep> guidedata;
    std::function<bool()> isQuestAreaVisible; // set by the HUD; `questMayGoOn` is emitted only if it returns true

    int CurGuideId = -1;           // the guide that was started last, even if it has ended
    int SpecialGudeId = 0;         // some dialogs start this guide when they open. Each step sets it
    bool ZyZhydshow = false;       // the recovery guide starts only while this is true
    bool isGuiding_newfun = false; // a popup presents a new function of the game

    Signal<> changed;                        // a step has begun or stopped waiting
    Signal<int /*id*/, bool /*done*/> ended; // `done`: its last step was tapped
    Signal<bool /*open*/> barWanted;         // true: open the main buttons' bar; false: toggle it
    Signal<int /*quest type*/> questMayGoOn; // a new player's guide has ended
    Signal<> functionPresented;              // the popup of a new function has ended

private:
    // Exists while a step waits for its tap.
    struct Waiting {
        explicit Waiting(Q8Component&);
        ~Waiting();
        Q8Component* get() const { return alive.expired() ? nullptr : control; }

        Q8Component* control;
        std::weak_ptr<const void> alive;
        bool wasTouchable;
        Scope scope;
    };
    struct Run {
        explicit Run(int guide) : id(guide) {}
        int id;
        std::vector<std::string_view> dialogs; // of all its steps; a forced step leaves them open
        std::string_view metDialog;            // the last dialog that was shown for a step
        const stGuideStep* attached = nullptr;
        const stGuideStep* missed = nullptr; // the step whose missing control was logged
        Scope scope;
    };

    std::vector<const stGuideStep*> stepsOfGuide(int id) const;
    bool mayStart(int id) const;
    void begin(int id);
    void follow();
    void attach(Q8Component&);
    void detach();
    void closeOtherDialogs() const;
    void huntLater();
    void goOnAfter(const stGuideStep& tapped);
    void finish(bool done);
    void onDialogClosed(const Q8Dialog&);

    std::vector<const stGuideStep*> stepsLeft;
    std::optional<Run> run;
    std::optional<Waiting> waiting;
    bool betweenSteps = false;
    std::optional<Scope> huntTimers;
    Scope scope;
};

// The index of a step of the kind "point": "X#Y" or "X#Y#LEFT#TOP#WIDTH#HEIGHT", in the coordinates of its dialog.
struct GuideSpot {
    Point point;
    std::optional<Rect> area; // where a tap counts; null: anywhere on the dialog
};
std::optional<GuideSpot> spotOf(const stGuideStep&); // null for a step of another kind

inline bool isArrow(const stGuideStep& step) { return step.guidetype == 1; }
inline bool isBubble(const stGuideStep& step) { return step.guidetype == 2; }
inline bool isForced(const stGuideStep& step) { return step.isforce && !isBubble(step); }

}
