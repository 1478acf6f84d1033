/*
 * Reads the player's standing in the trial tower from JSON and answers questions about it.
 * `Standing::read` stores floors and chapters in the order of their records, so a position in the
 * lists is the number minus 1. The member functions accept lists that are shorter than the tower.
 * The free functions work on numbers alone: `chapterOf` and `positionOf` split a floor number, and
 * the pictures and the lit path are derived from these two.
 */
#include "game/instances/trialTower.h"

#include "engine/config/TimerFormat.h"
#include "game/guide/guideManager.h"

#include <algorithm>

namespace instances::tower {

namespace {

// Any state but 0 and 1 counts as claimed. `readFloor` must therefore sort out its -1 for "no box"
// before calling this.
Box boxOf(int state) {
    if (state == 0) return Box::notEarned;
    return state == 1 ? Box::claimable : Box::claimed;
}

Floor readFloor(const Json& record) {
    constexpr int noBox = -1, mostStars = 3;
    const int box = record.number("box");
    return {.name = record.text("name"),
            .stars = std::clamp(record.number("star"), 0, mostStars),
            .box = box == noBox ? Box::none : boxOf(box),
            .rewards = record.has("item") ? items::readRewards(record["item"], "binding") : items::Rewards{}};
}

StarBoxes readStarBoxes(const Json& chapter) {
    StarBoxes boxes;
    for (const Json& entry : chapter.numbered()) {
        // Any star count other than 15 goes to the lower box, and a later entry for the same box
        // replaces an earlier one.
        Box& box = entry.number("star") == upperStarBox ? boxes.upper : boxes.lower;
        box = boxOf(entry.number("bj"));
    }
    return boxes;
}

}

Standing Standing::read(const Json& data) {
    // Limits the floor to 0 to 30, that is 6 chapters of 5 floors.
    Standing standing{.currentFloor = std::clamp(data.number("ceng"), 0, chapterCount * floorsInAChapter)};
    for (const Json& record : data["state"].numbered()) standing.floors.push_back(readFloor(record));
    for (const Json& chapter : data["star"].numbered()) standing.chapters.push_back(readStarBoxes(chapter));
    return standing;
}

std::span<const Floor> Standing::floorsOf(int chapter) const {
    // For chapter 0 the subtraction is negative and wraps to a huge index, so the check below
    // returns an empty span. With 12 floors, chapter 3 starts at index 10 and gets the last 2.
    const auto first = std::size_t(firstFloorOf(chapter) - 1);
    if (first >= floors.size()) return {};
    return std::span{floors}.subspan(first, std::min<std::size_t>(floorsInAChapter, floors.size() - first));
}

StarBoxes Standing::starBoxesOf(int chapter) const {
    // Chapter 0 wraps around as well and gets the default boxes, both not earned.
    const auto index = std::size_t(chapter - 1);
    return index < chapters.size() ? chapters[index] : StarBoxes{};
}

int Standing::starsOf(int chapter) const {
    int stars = 0;
    for (const Floor& floor : floorsOf(chapter)) stars += floor.stars;
    return stars;
}

// Boxes of floors come first, from the lowest chapter up. Only if none is claimable are the star
// boxes searched, from the highest chapter down.
int Standing::chapterWithAReward() const {
    for (int chapter = 1; chapter <= chapterCount; ++chapter)
        if (std::ranges::count(floorsOf(chapter), Box::claimable, &Floor::box) > 0) return chapter;
    for (int chapter = chapterCount; chapter >= 1; --chapter) {
        const StarBoxes boxes = starBoxesOf(chapter);
        if (boxes.lower == Box::claimable || boxes.upper == Box::claimable) return chapter;
    }
    return 0;
}

// Floor 0 is treated like floor 1. Floor 5 is in chapter 1 at position 5, floor 6 in chapter 2 at
// position 1.
int chapterOf(int floor) { return (std::max(floor, 1) - 1) / floorsInAChapter + 1; }
int positionOf(int floor) { return (std::max(floor, 1) - 1) % floorsInAChapter + 1; }
int firstFloorOf(int chapter) { return (chapter - 1) * floorsInAChapter + 1; }

// A boss floor is drawn as passed when the player is above it, any other floor already when he is on it.
std::string nodePicture(int floor, int currentFloor, bool highlighted) {
    if (positionOf(floor) == floorsInAChapter) {
        const std::string boss = (highlighted ? "liangboss" : "boss") + std::to_string(chapterOf(floor));
        // The prefix "hui" goes before the whole name, so a highlighted boss of chapter 1 that
        // isn't passed gives "huiliangboss1".
        return currentFloor > floor ? boss : "hui" + boss;
    }
    if (currentFloor >= floor) return highlighted ? "tz4" : "tz3";
    return highlighted ? "tz2" : "tz1";
}

int litSegments(int chapter, int currentFloor) {
    if (chapter > chapterOf(currentFloor)) return 0;
    if (chapter < chapterOf(currentFloor)) return floorsInAChapter - 1;
    // Each segment leads to the next floor: floor 7 has position 2 in its chapter and lights one
    // segment.
    return positionOf(currentFloor) - 1;
}

std::string timeText(int seconds) {
    constexpr int minutesAndSeconds = 2;
    return TimerFormat::FormatTimer(seconds, minutesAndSeconds);
}

void resumeGuide(std::initializer_list<int> ids) {
    guide::guideManager& guide = guide::guideManager::getme();
    if (std::ranges::count(ids, guide.SpecialGudeId) > 0) guide.SetStudyByIDFromSever(guide.SpecialGudeId);
}

}
