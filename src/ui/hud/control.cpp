/*
 * Builds the HUD as a dialog of the stage's size and splits its work among page objects, which
 * share this dialog and look up their controls in it. The constructor sets the size, creates the
 * pages, then brings one panel to the front and dresses two decorations. The pages listen to the
 * game themselves; the dialog only owns them.
 */
#include "ui/hud/control.h"

#include "ui/hud/frame/ActivityBar.h"
#include "ui/hud/frame/AttackButton.h"
#include "ui/hud/frame/AutoStatus.h"
#include "ui/hud/frame/Badges.h"
#include "ui/hud/frame/Blocks.h"
#include "ui/hud/frame/BuffList.h"
#include "ui/hud/frame/DialogMask.h"
#include "ui/hud/frame/EquipPrompt.h"
#include "ui/hud/frame/FunctionPreview.h"
#include "ui/hud/frame/HeroBlock.h"
#include "ui/hud/frame/IdleBars.h"
#include "ui/hud/frame/IncomeLines.h"
#include "ui/hud/frame/ItemPrompts.h"
#include "ui/hud/frame/JointAttack.h"
#include "ui/hud/frame/Joystick.h"
#include "ui/hud/frame/MainButtons.h"
#include "ui/hud/frame/MapCorner.h"
#include "ui/hud/frame/Marquee.h"
#include "ui/hud/frame/PkMenu.h"
#include "ui/hud/frame/QuestArea.h"
#include "ui/hud/frame/SkillNotices.h"
#include "ui/hud/frame/SkillRing.h"
#include "ui/hud/frame/TargetPanel.h"
#include "ui/hud/frame/TipIcons.h"
#include "ui/hud/frame/Vitals.h"

namespace hud {

// The HUD's pages. No page uses another one.
struct control::Areas {
    explicit Areas(Q8Dialog& frame) : frame(frame) {}

    // Must stay the first member: members are initialised in the order of their declaration, and
    // each page below reads this one.
    Q8Dialog& frame;
    Vitals vitals{frame};
    HeroBlock heroBlock{frame};
    JointAttack jointAttack{frame};
    MapCorner mapCorner{frame};
    TargetPanel targetPanel{frame};
    PkMenu pkMenu{frame};
    AttackButton attackButton{frame};
    SkillRing skillRing{frame};
    BuffList buffList{frame};
    MainButtons mainButtons{frame};
    ActivityBar activityBar{frame};
    FunctionPreview functionPreview{frame};
    QuestArea questArea{frame};
    AutoStatus autoStatus{frame};
    TipIcons tipIcons{frame};
    Marquee marquee{frame};
    IdleBars idleBars{frame};
    EquipPrompt equipPrompt{frame};
    ItemPrompts itemPrompts{frame};
    SkillNotices skillNotices{frame};
    IncomeLines incomeLines{frame};
    Joystick joystick{frame};
    DialogMask dialogMask{frame};
    Badges badges{frame};
    Blocks blocks{frame};
};

control::control() : Q8Dialog("control") {
    setNoCloseBtn(true);
    setSize(stageWidth(), stageHeight());
    areas = std::make_unique<Areas>(*this);
    addChild(get<Q8Panel>(161)); // to the front: it contains the menus of attack modes and buffs
    dressDecorations();
}

// Defined here, where `Areas` is complete, because `unique_ptr` needs the full type to delete it.
// The header can thus do without the pages' headers.
control::~control() = default;

void control::dressDecorations() {
    // `find` instead of `get`: a decoration that the dialog lacks is skipped.
    if (Q8Panel* picture = find<Q8Panel>(88)) picture->touchable = false;
    if (Q8Label* caption = find<Q8Label>(276)) {
        caption->growRight();
        caption->setNativeFilter(Q8Filter::nameNativeFilter);
    }
}

}
