/*
 * Lists captions, tabs and buttons that the shared kit draws, and hands the list to a Painter. The
 * differences lie in the words, sizes and colours given here.
 */
#include "kit.h"

// Pictures for the activity centre and the panels of its activities.
namespace {

const std::string centrePack = "ui_activities";

Pictures centrePictures() {
    // Gold is for titles, green for a reward already claimed, grey for a goal not reached.
    const kit::Lettering goldWord{material::gold, kit::outline::brown}, greenWord{material::jade, kit::outline::forest},
        greyWord{material::silver, kit::outline::night};
    Pictures all{
        kit::caption(centrePack, "activetitle_1", "活动中心", 160, 40, goldWord),
        kit::caption(centrePack, "activecardtitle_1", "限时活动", 160, 40, goldWord),
        kit::caption(centrePack, "shuiyin1_1", "已领取", 96, 34, greenWord),
        kit::caption(centrePack, "shuiyin2_1", "未达成", 96, 34, greyWord),
    };
    // Adds a picture for each state of the tab under one base name.
    kit::inStates(all, centrePack, "activetab", 164, 60, [](Canvas& c, kit::State state) { kit::tab(c, state, true); });
    kit::inStates(all, centrePack, "activejoin", 112, 56,
                  [](Canvas& c, kit::State state) { kit::button(c, kit::amberFace, state); });
    kit::inStates(all, centrePack, "an3", 170, 58, [](Canvas& c, kit::State state) { kit::button(c, kit::greyFace, state); });
    return all;
}

const Painter paintsCentre{centrePictures};

}
