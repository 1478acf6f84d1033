/*
 * Runs the trial tower's dialog, whose parts are the chapter map, the details of the chosen floor,
 * the box popup and the ranking page. Opening it asks for the standing. `takeStanding` stores that
 * and builds the chapter, and choosing a floor there asks for its details. `chapter` is 0 until
 * the first standing, which blocks the actions that need one. Answers come later as messages with
 * codes 1 to 4, so the dialog remembers what it asked for and drops what no longer fits.
 */
#include "ui/instances/tower/ShiLianTaDialog.h"

#include "engine/component/Q8ProgressBar.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/config/BdfManager.h"
#include "game/creatures/shownNames.h"
#include "game/script/formats.h"
#include "game/script/orders.h"
#include "game/social/Rankings.h"

namespace instances {

namespace {

// Places up to 99 are written as they are, and 100 or more as "100+".
void writeTowerPlace(Q8Label& label, int place) {
    constexpr int outsideTheList = 100;
    if (place >= outsideTheList) label.setText("100+");
    else label.formatText(place);
}

}

ShiLianTaDialog::ShiLianTaDialog()
    : Q8Dialog("shilianta"),
      ranking(get<Q8TouchSheet>(107), get<Q8Panel>(108), {.place = 113, .name = 110, .score = 112}, {.pitch = {0, 40}}) {
    constexpr Point rankingPlace{75, 0};
    Q8Panel& help = get<Q8Panel>(134);
    help.hide();
    rankingPage.panel.setPosition(rankingPlace);

    get<Q8Button>(27).onTap([&help] { help.setVisible(!help.visible()); });
    get<Q8Button>(28).onTap([this] { turnTo(chapter - 1); });
    get<Q8Button>(29).onTap([this] { turnTo(chapter + 1); });
    get<Q8Button>(45).onTap([this] { toggleRanking(); });
    get<Q8Button>(89).onTap([this] {
        // Nothing is sent before the first standing. A chosen floor below 1 enters floor 1.
        if (chapter != 0) order("ChuMoEnter", std::max(chosenFloor, 1));
    });
    get<Q8Button>(130).onTap([this] { askForStarBox(tower::lowerStarBox); });
    get<Q8Button>(131).onTap([this] { askForStarBox(tower::upperStarBox); });
    get<Q8Button>(138).onTap([this] { turnTo(standing.chapterWithAReward()); });

    listen(map.nodeTapped, [this](int floor) {
        // Hidden first, because `chooseFloor` describes the floor only while the popup is away.
        popup.hide();
        chooseFloor(floor);
    });
    listen(map.boxTapped, [this](int floor) { openFloorBox(floor); });
    // An opened floor box may have left another floor's description behind, so the chosen floor's
    // text is put back.
    listen(popup.dismissed, [this] { describeFloor(chosenFloor); });
    listen(social::Rankings::getme().myPlace, [this](int type, int place) { showMyPlace(type, place); });

    onCode(0, &ShiLianTaDialog::askAndShow);
    onCode(1, &ShiLianTaDialog::takeStanding);
    onCode(2, &ShiLianTaDialog::showFloorDetails);
    onCode(3, &ShiLianTaDialog::showRanking);
    onCode(4, &ShiLianTaDialog::showStarBox);

    // Until the data arrive, the labels would show the placeholders from the layout.
    for (const int label : {44, 46, 73, 118}) get<Q8Label>(label).setText("");
    get<Q8ProgressBar>(32).setRatio(0);
}

void ShiLianTaDialog::askAndShow() {
    ask(*this, "ChuMoClientOpen");
    show();
}

void ShiLianTaDialog::takeStanding(const std::string& data) {
    if (!data.empty()) {
        const Json told = Json::parse(data);
        // Compared before the old standing is replaced. If the player had the current floor 5
        // chosen and it is now 6, the choice moves to 6; a choice of floor 3 stays.
        const bool isOnCurrent = chosenFloor == standing.currentFloor;
        standing = tower::Standing::read(told);
        if (isOnCurrent) chosenFloor = standing.currentFloor;
        get<Q8Label>(46).formatText(told.number("curcnt"), told.number("totalcnt"));
    }
    // Only the first standing picks the chapter. Later ones leave the player on the chapter they
    // have turned to.
    if (chapter == 0) chapter = tower::chapterOf(standing.currentFloor);
    buildChapter();

    const int rewarding = standing.chapterWithAReward();
    // The hint is for a reward in another chapter, so it's hidden if there is none or if its
    // chapter is already on view.
    rewardHint.setVisible(rewarding != 0 && rewarding != chapter);
    get<Q8Label>(137).formatText(rewarding);
}

void ShiLianTaDialog::turnTo(int wanted) {
    if (chapter == 0) return;
    chapter = std::clamp(wanted, 1, tower::chapterCount);
    // The choice goes back to the current floor even if that lies in another chapter, and then no
    // node here is marked.
    chosenFloor = standing.currentFloor;
    popup.hide();
    buildChapter();
    if (chapter == standing.chapterWithAReward()) rewardHint.hide();
}

void ShiLianTaDialog::buildChapter() {
    const auto guidesOnTheMap = {76, 77};
    map.show(standing, chapter);
    get<Q8Panel>(26).setBgImage("zs" + toText(chapter), "1");
    get<Q8Button>(28).setEnabled(chapter > 1);
    get<Q8Button>(29).setEnabled(chapter < tower::chapterCount);
    // Has to follow `map.show`, which creates the nodes to be highlighted. It also asks for the
    // floor's details again, so they are renewed with each new standing.
    chooseFloor(chosenFloor);
    showStars();
    tower::resumeGuide(guidesOnTheMap);
}

void ShiLianTaDialog::showStars() {
    const int stars = standing.starsOf(chapter);
    const tower::StarBoxes boxes = standing.starBoxesOf(chapter);
    get<Q8ProgressBar>(32).setValue(stars, tower::starsOfAChapter);
    get<Q8Label>(44).formatText(stars, tower::starsOfAChapter);
    get<Q8Button>(130).setBgImage(boxPicture("xbx", boxes.lower), "1");
    get<Q8Button>(131).setBgImage(boxPicture("xbx", boxes.upper), "1");
    // The two star pictures light up at the thresholds of the lower and the upper box, whether or
    // not the box has been claimed.
    get<Q8Panel>(36).setBgImage(stars >= tower::lowerStarBox ? "xxx" : "xxxd", "1");
    get<Q8Panel>(40).setBgImage(stars >= tower::upperStarBox ? "xxx" : "xxxd", "1");
}

void ShiLianTaDialog::chooseFloor(int floor) {
    chosenFloor = floor;
    map.highlight(std::max(floor, 1));
    get<Q8Panel>(47).setBgImage("cs" + toText(tower::positionOf(floor)), "1");
    // While the popup is open, the text belongs to the box it shows. `dismissed` brings the chosen
    // floor's text back.
    if (!popup.isShown()) describeFloor(floor);
    // Asked through `detailsTold`, which `showFloorDetails` consults before it accepts an answer.
    detailsTold.ask(*this, "ChuMoCengOpen", std::max(floor, 1));
}

void ShiLianTaDialog::describeFloor(int floor) { get<Q8Label>(77).setText(::text("shilianta", floor)); }

void ShiLianTaDialog::showFloorDetails(const std::string& data) {
    // `answered` stands first so that it's called for an empty answer too.
    if (!detailsTold.answered() || data.empty()) return;
    const Json floor = Json::parse(data);
    // Stored before the player's place is asked for, because `showMyPlace` compares the type of
    // the answer with it.
    floorRankType = floor.number("ranktype");
    social::Rankings::askForMyPlace(*this, *floorRankType);
    floorRewards.show(items::readRewards(floor["item"], "binding"));
    // A time of 0 means that the player hasn't cleared the floor.
    const int ownTime = floor.number("times");
    get<Q8Label>(72).setText(ownTime == 0 ? "未通关" : tower::timeText(ownTime));

    constexpr struct { int name, time; } places[] = {{54, 56}, {59, 61}, {64, 66}};
    const std::vector<Json> fastest = floor["rank"].sequence();
    // Goes over all three places, not just the entries sent, so that names from the previous floor
    // are blanked.
    for (std::size_t i = 0; i < std::size(places); ++i) {
        const bool isTaken = i < fastest.size();
        get<Q8Label>(places[i].name).setText(isTaken ? shownName(fastest[i].text("name")) : "");
        get<Q8Label>(places[i].time).setText(isTaken ? tower::timeText(fastest[i].number("score")) : "");
    }
}

// Doesn't change `chosenFloor`, which the challenge button enters.
void ShiLianTaDialog::openFloorBox(int floor) {
    // Floors count from 1 and the records from 0. `at` throws if the floor has no record.
    const tower::Floor& record = standing.floors.at(std::size_t(floor - 1));
    describeFloor(floor);
    // Chapter 0 means that no star box is awaited, so a late answer to an earlier question can't
    // replace this popup.
    askedStarBox.chapter = 0;
    popup.show({record.box, "通关本层后可获得奖励", [floor] { return order("ChuMoGetBoxItem", floor); }}, record.rewards);
}

void ShiLianTaDialog::askForStarBox(int stars) {
    if (chapter == 0) return;
    // Remembered because `showStarBox` takes only the items from the answer, and the chapter and
    // stars from here.
    askedStarBox = {chapter, stars};
    ask(popup.panel, "ChuMoStarBoxTips", chapter, stars);
}

void ShiLianTaDialog::showStarBox(const std::string& data) {
    if (askedStarBox.chapter == 0) return;
    // An empty answer clears the cells, but neither opens nor closes the popup.
    if (data.empty()) return popup.empty();
    // Uses the chapter that was asked about, as the player may have turned to another one since.
    const tower::StarBoxes boxes = standing.starBoxesOf(askedStarBox.chapter);
    // `claim` copies the question, so a later one for another box can't change what this popup
    // claims.
    popup.show({.state = askedStarBox.stars == tower::upperStarBox ? boxes.upper : boxes.lower,
                .condition = "获得" + toText(askedStarBox.stars) + "星后可获得奖励",
                .claim = [box = askedStarBox] { return order("ChuMoGetStarBox", box.chapter, box.stars); }},
               items::readRewards(Json::parse(data)["item"], "binding"));
}

void ShiLianTaDialog::toggleRanking() {
    ask(*this, "ChuMoRankOpen");
    social::Rankings::askForMyPlace(*this, stTopMsg::RANK_TYPE_SHLTJF);
    // The page doesn't wait for the answers, which reach it later through `showRanking` and
    // `showMyPlace`.
    rankingPage.toggle();
}

void ShiLianTaDialog::showRanking(const std::string& data) {
    if (data.empty()) return;
    const Json points = Json::parse(data);
    get<Q8Label>(116).setText(points.text("jifen"));
    std::vector<ScoreBoard::Line> lines;
    // The place is the position in the list: the first entry finds `lines` empty and gets 0 + 1 =
    // 1.
    for (const Json& entry : points["rank"].numbered())
        lines.push_back({toText(lines.size() + 1), entry.text("name"), entry.text("score")});
    ranking.show(lines);
}

void ShiLianTaDialog::showMyPlace(int type, int place) {
    if (type == stTopMsg::RANK_TYPE_SHLTJF) writeTowerPlace(get<Q8Label>(118), place);
    // `floorRankType` is empty until the first details arrive, and then equals no type. `Rankings`
    // is shared, so places of other types can come in here and must be ignored.
    if (type == floorRankType && visible()) writeTowerPlace(get<Q8Label>(73), place);
}

}
