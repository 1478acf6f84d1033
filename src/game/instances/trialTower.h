#pragma once

#include "game/items/Reward.h"

#include <span>

// The trial tower: six chapters of five floors. The fifth floor of each has a boss. Floors and chapters count from 1. The current floor
// is 0 before the first one.
namespace instances::tower {

constexpr int floorsInAChapter = 5, chapterCount = 6, starsOfAChapter = 15;
constexpr int lowerStarBox = 9, upperStarBox = 15; // the stars that a chapter's two boxes require

enum class Box { none, notEarned, claimable, claimed };

struct Floor {
    std::string name;
    int stars = 0;
    Box box = Box::none;
    items::Rewards rewards; // of the box
};
struct StarBoxes {
    Box lower = Box::notEarned, upper = Box::notEarned;
};

// A player's progress in the tower.
struct Standing {
    static Standing read(const Json&);

    int currentFloor = 0;
    std::vector<Floor> floors;
    std::vector<StarBoxes> chapters;

    std::span<const Floor> floorsOf(int chapter) const; // fewer than five where the server has sent fewer
    StarBoxes starBoxesOf(int chapter) const;
    int starsOf(int chapter) const;
    int chapterWithAReward() const; // the first with a claimable floor box, else the last with a claimable star box, else 0
};

int chapterOf(int floor);
int positionOf(int floor); // within its chapter, from 1
int firstFloorOf(int chapter);
std::string nodePicture(int floor, int currentFloor, bool highlighted);
int litSegments(int chapter, int currentFloor); // of the four between a chapter's nodes

std::string timeText(int seconds);                // "2分5秒" for 125
void resumeGuide(std::initializer_list<int> ids); // starts the guide that waits to be resumed, if it is one of these

}
