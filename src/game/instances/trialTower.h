#pragma once

#include "game/items/Reward.h"

#include <span>

// The trial tower. The last floor of each chapter has a boss. Floors and chapters count from 1. A current floor of 0 means that
// the player has reached none.
namespace instances::tower {

constexpr int floorsInAChapter = 5, chapterCount = 6, starsOfAChapter = 15;
constexpr int lowerStarBox = 9, upperStarBox = 15; // the stars that a chapter's two boxes require

enum class Box { none, notEarned, claimable, claimed };

struct Floor {
    std::string name;
    int stars = 0;
    Box box = Box::none;
    items::Rewards rewards; // in the box
};
struct StarBoxes {
    Box lower = Box::notEarned, upper = Box::notEarned;
};

struct Standing {
    static Standing read(const Json&);

    int currentFloor = 0;
    std::vector<Floor> floors;
    std::vector<StarBoxes> chapters;

    std::span<const Floor> floorsOf(int chapter) const; // may be fewer than five
    StarBoxes starBoxesOf(int chapter) const;
    int starsOf(int chapter) const;
    int chapterWithAReward() const; // one with a claimable box; 0 if there is none
};

int chapterOf(int floor);
int positionOf(int floor); // within its chapter, from 1
int firstFloorOf(int chapter);
std::string nodePicture(int floor, int currentFloor, bool highlighted);
int litSegments(int chapter, int currentFloor); // how many of the path's four segments are lit

std::string timeText(int seconds);                // "2分5秒" for 125
void resumeGuide(std::initializer_list<int> ids); // starts the guide `SpecialGudeId` if it is one of these

}
