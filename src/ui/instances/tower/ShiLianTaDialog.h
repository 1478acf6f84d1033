#pragma once

#include "ui/instances/tower/BoxPopup.h"
#include "ui/instances/tower/ChapterMap.h"
#include "ui/widgets/InnerPanel.h"
#include "ui/widgets/LastAnswer.h"
#include "ui/widgets/ScoreBoard.h"

namespace instances {

// The trial tower: the floors of one chapter, the details of one floor, and the points ranking.
class ShiLianTaDialog final : public Q8Dialog, public One<ShiLianTaDialog> {
public:
    ShiLianTaDialog();

private:
    void askAndShow();
    void takeStanding(const std::string& data);
    void showFloorDetails(const std::string& data);
    void showRanking(const std::string& data);
    void showStarBox(const std::string& data);
    void showMyPlace(int type, int place);

    void turnTo(int chapter);
    void buildChapter();
    void showStars();
    void chooseFloor(int floor);
    void describeFloor(int floor);
    void openFloorBox(int floor);
    void askForStarBox(int stars);
    void toggleRanking();

    ChapterMap map{*this};
    BoxPopup popup{*this};
    RewardRow floorRewards{get<Q8Panel>(88)};
    InnerPanel rankingPage{*this, 94, {120}};
    ScoreBoard ranking;
    InnerPanel rewardHint{*this, 136, {139}};

    tower::Standing standing;
    int chapter = 0;     // the one that is shown; 0 until the first data arrive
    int chosenFloor = 0; // the challenge button enters it; 0 means floor 1
    LastAnswer detailsTold;
    std::optional<int> floorRankType;
    struct {
        int chapter = 1, stars = tower::lowerStarBox;
    } askedStarBox; // `chapter` is 0 after a floor's box has been opened; the answer is then ignored
};

}
