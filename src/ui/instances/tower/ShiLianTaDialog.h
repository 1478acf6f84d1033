#pragma once

#include "ui/instances/tower/BoxPopup.h"
#include "ui/instances/tower/ChapterMap.h"
#include "ui/widgets/InnerPanel.h"
#include "ui/widgets/LastAnswer.h"
#include "ui/widgets/ScoreBoard.h"

namespace instances {

// The trial tower: a chapter's floors and star boxes, the details of one floor, and the points ranking.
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
    int chapter = 0;     // the one shown; 0 until the first data
    int chosenFloor = 0; // the one whose details show, and which the challenge enters; 0 stands for the first
    LastAnswer detailsTold;
    std::optional<int> floorRankType;
    struct {
        int chapter = 1, stars = tower::lowerStarBox;
    } askedStarBox; // chapter 0: a floor's box has been opened since
};

}
