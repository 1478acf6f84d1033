#include "ui/widgets/MagicTips.h"

#include "engine/component/TestScreen.h"
#include "engine/config/BdfManager.h"
#include "ui/widgets/MagicBox.h"

#include <gmock/gmock.h>

namespace {

using testing::HasSubstr, testing::StartsWith;

struct SkillTip : testing::Test, TestScreen {
    Q8Dialog screen{
        layout(R"({"id": 1, "type": "panel", "rect": "0,0,80,80"}, {"id": 2, "type": "button", "rect": "100,0,80,80"})")};
    MagicBox box{screen.get<Q8Panel>(1)};
    SkillTip() { screen.show(); }

    void tapSkill(int skill, int level) {
        box.setMagicId(skill);
        box.setMagicLvl(level);
        tap(box);
        frame();
    }
    static bool isShown() { return MagicTips::live() && MagicTips::live()->visible(); }
    static Q8Label& label(int id) { return MagicTips::getme().get<Q8Label>(id); }
};

TEST_F(SkillTip, TellsOfThisLevelAndTheNextAsFarAsTheyExist) {
    tapSkill(2002, 0);
    EXPECT_EQ(label(7).text(), text("skillMsg", 5));
    EXPECT_THAT(label(8).text(), HasSubstr("110%"));

    tapSkill(2002, 3);
    EXPECT_THAT(label(7).text(), StartsWith(text("skillMsg", 4)));
    EXPECT_FALSE(label(8).visible());
    EXPECT_EQ(MagicTips::getme().height(), label(7).y() + label(7).height() + 10);

    tapSkill(2002, 1);
    EXPECT_THAT(label(7).text(), HasSubstr("110%"));
    EXPECT_THAT(label(8).text(), HasSubstr("120%"));
    EXPECT_TRUE(label(8).visible());

    for (const int nothingToTell : {0, 4321}) {
        tapSkill(nothingToTell, 1);
        EXPECT_FALSE(isShown());
    }
}

TEST_F(SkillTip, GoesAtATouchOnAScreenAtTheBackKeyOrWithItsIconButNotAtOneOnTheMap) {
    tapSkill(2002, 1);
    tap(Point{1300, 700});
    EXPECT_TRUE(isShown());
    tap(screen.get<Q8Button>(2));
    EXPECT_FALSE(isShown());

    tapSkill(2002, 1);
    EXPECT_TRUE(MagicTips::getme().back());
    EXPECT_FALSE(isShown());

    tapSkill(2002, 1);
    screen.hide();
    frame();
    EXPECT_FALSE(isShown());
}

}
