#pragma once

#include "engine/component/Q8Component.h"
#include "engine/config/featureRows.h"

#include <optional>
#include <span>

class Q8Dialog;

namespace guide {

// The tutorial. A guide is the table's rows of one id. Each row is a step that points at a control and waits for its tap.
// A step attaches while its control is on screen and is pending otherwise. `ui/hud/guide` draws it.
class guideManager : public One<guideManager, Lifetime::role> {
public:
    static void listenToServer(); // once, at the start
    guideManager();

    void SetStudyByIDFromSever(int id);             // starts the guide at once; whatever the id, the running one closes
    void SetStudyByID(int id, int sign = 1);        // asks the server, which starts the guide if it is due
    void SetStudyByQuestid(int quest, int status);  // starts the guide that the table ties to this state of a quest
    void ontouchguild2();                           // acts like the tap that the step waits for
    void closeForceGuide();                         // drops the remaining steps
    void cancelAutoAttack() { huntTimers.reset(); } // some steps start automatic fighting after 5 s; this prevents it

    bool isGuiding() const { return waiting.has_value(); }                                      // a step waits for its tap
    bool holdsBar() const { return isGuiding() && step()->bohideshow == 1; }                    // the main buttons must not fold
    const stGuideStep* step() const { return stepsLeft.empty() ? nullptr : stepsLeft.front(); } // waiting or pending
    Q8Component* control() const;                                                               // null unless a step waits

    std::span<const stGuideStep> guidedata;   // the table's rows
    std::function<bool()> isQuestAreaVisible; // set by the HUD; `questMayGoOn` is emitted only while it returns true

    int CurGuideId = -1;           // the guide that was started last, even if it has ended
    int SpecialGudeId = 0;         // the guide that a screen resumes when it opens; set by the last step
    bool ZyZhydshow = false;       // set by the welfare hall while there are resources to recover; its guide runs only then
    bool isGuiding_newfun = false; // a popup presents a new function. When it ends, it clears this and emits `functionPresented`

    Signal<> changed;                        // a step has begun or stopped waiting
    Signal<int /*id*/, bool /*done*/> ended; // `done`: its last step was tapped
    Signal<bool /*open*/> barWanted;         // a guide opens the main buttons, or toggles them
    Signal<int /*quest type*/> questMayGoOn; // a new player's guide has ended, so automatic questing goes on
    Signal<> functionPresented;              // the popup of a new function has ended, so automatic questing may go on

private:
    // What lasts as long as a step waits.
    struct Waiting {
        explicit Waiting(Q8Component&);
        ~Waiting();
        Q8Component* get() const { return alive.expired() ? nullptr : control; }

        Q8Component* control;
        std::weak_ptr<const void> alive;
        bool wasTouchable;
        Scope scope;
    };
    // What lasts as long as a guide runs.
    struct Run {
        explicit Run(int guide) : id(guide) {}
        int id;
        std::vector<std::string_view> dialogs; // of all its steps; a forced step leaves them open
        std::string_view metDialog;            // the dialog of a step that was last seen on screen
        const stGuideStep* attached = nullptr; // the step that attached last
        const stGuideStep* missed = nullptr;   // the step whose missing control was logged last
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

    std::vector<const stGuideStep*> stepsLeft; // the steps that are not tapped yet
    std::optional<Run> run;
    std::optional<Waiting> waiting;
    bool betweenSteps = false;
    std::optional<Scope> huntTimers;
    Scope scope;
};

// What a step of the kind "point" has as its index: "X#Y" or "X#Y#LEFT#TOP#WIDTH#HEIGHT", in the coordinates of its dialog.
struct GuideSpot {
    Point point;
    std::optional<Rect> area; // where a tap counts; without one, anywhere on the dialog
};
std::optional<GuideSpot> spotOf(const stGuideStep&); // nothing for a step of another kind

inline bool isArrow(const stGuideStep& step) { return step.guidetype == 1; }
inline bool isBubble(const stGuideStep& step) { return step.guidetype == 2; }
inline bool isForced(const stGuideStep& step) { return step.isforce && !isBubble(step); }

}
