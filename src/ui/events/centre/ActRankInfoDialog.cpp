/*
 * Shows rankings that arrive in two forms. setInfo() takes plain text and picks the reader by its
 * leading number; SetArrange() takes JSON under code 1. Each turns its entries into lines through
 * placeOf(), fills one of two boards and lets showOnly() choose the visible parts. SetArrange()
 * also remembers the kind of instance, which leaveInstance() needs to send the right order.
 */
#include "ui/events/centre/ActRankInfoDialog.h"

#include "game/creatures/MainPlayer.h"
#include "game/scene/MapAnimations.h"
#include "game/script/formats.h"
#include "game/script/orders.h"

namespace events {

namespace {

// The player's own line is green; names are compared after getRealName().
ScoreBoard::Line placeOf(const std::string& name, i64 score) {
    constexpr Ink others{0xFF9900};
    return {.name = name, .score = NumtoTenTh(score), .ink = getRealName(name) == MainPlayer::getme().name() ? green : others};
}

}

ActRankInfoDialog::ActRankInfoDialog() : Q8Dialog("actRankInfo") {
    get<Q8Label>(14).growRight();
    showOnly({});
    onCode(1, &ActRankInfoDialog::SetArrange);
}

void ActRankInfoDialog::setInfo(const std::string& ranking) {
    // Only the part before the first '+' matters here. Any other number leaves the dialog as it
    // is.
    const std::string head = Fields<'+'>{ranking}[0];
    if (head == "15") setYZAV(ranking);
    if (head == "16") setTKRQ(ranking);
}

// `ranking` is "15+…:NAME+SCORE:NAME+SCORE". The server sends it so often that only the first of every five is shown.
void ActRankInfoDialog::setYZAV(const std::string& ranking) {
    constexpr int shownEach = 5;
    // The counter rises after the comparison, so the very first ranking shows at once, then the
    // sixth and the eleventh.
    if (nightRankings++ % shownEach != 0) return;
    std::vector<ScoreBoard::Line> lines;
    const Fields<':'> places{ranking};
    // Field 0 is the head, not a place.
    for (std::size_t i = 1; i < places.size(); ++i) {
        const Fields<'+'> place{places[i]};
        lines.push_back(placeOf(place[0], place.number64(1)));
    }
    showOnly({eventPart});
    eventList.setHeight(212);
    eventBoard.show(lines);
}

// `ranking` is "16+OWN SCORE+OWN RANK+NAME,SCORE+NAME,SCORE"
void ActRankInfoDialog::setTKRQ(const std::string& ranking) {
    // From "16+50+2+A,90+B,50" come an own score of 50, rank 2, and the lines A with 90 and B with
    // 50.
    enum Field { score = 1, rank, firstPlace };
    const Fields<'+'> fields{ranking};
    std::vector<ScoreBoard::Line> lines;
    for (std::size_t i = firstPlace; i < fields.size(); ++i) {
        const Fields<','> place{fields[i]};
        lines.push_back(placeOf(place[0], place.number64(1)));
    }
    get<Q8Label>(12).setText(toText(fields.number64(score)));
    get<Q8Label>(14).setText(toText(fields.number64(rank)));
    showOnly({eventPart, ownScore});
    // Shorter than the 212 of setYZAV(), as the own score shows too. Both share this list, so each
    // sets the height every time.
    eventList.setHeight(164);
    eventBoard.show(lines);
}

void ActRankInfoDialog::SetArrange(const Json& floor) {
    constexpr int title = 25, scoreHeading = 27, ownHeading = 32, ownValue = 33;
    constexpr std::size_t places = 10;
    Watched<std::string>& floorName = hud::Hud::getme().floorName;
    // Without "CENG" the earlier floor name stays, and the title below is built from that name, so
    // this must come first.
    if (const std::string number = floor.text("CENG", ""); !number.empty()) floorName = number + "层";
    // A missing "Gate" counts as 1 and clears the mark; only 0 sets it.
    GateMarks::getme().isShowMapGate = floor.number("Gate", 1) == 0;

    instance = floor.text("TYPE");
    if (instance == "HHMJ")
        get<Q8Label>(title).setText("排行榜 当前" + changeNumberToChinese(leadingInt(floorName.get())) + "层");
    if (instance == "HHSH") get<Q8Label>(title).setText("积分排行");
    get<Q8Label>(scoreHeading).setText("积分");
    get<Q8Label>(ownHeading).setText("我的积分");
    get<Q8Label>(ownValue).setText(toText(floor.number64("value", 0)));
    showOnly({floorPart, ownFloorScore});

    std::vector<ScoreBoard::Line> lines;
    // Entries after the tenth are dropped.
    for (const Json& place : floor["PHB"].numbered())
        if (lines.size() < places) lines.push_back(placeOf(place.text("name"), place.number64("value")));
    floorBoard.show(lines);
    showInPlace();
}

// Parts not listed are hidden, so an empty list hides all four, as the constructor does.
void ActRankInfoDialog::showOnly(std::initializer_list<Part> shown) {
    for (const Part part : {eventPart, ownScore, floorPart, ownFloorScore})
        get<Q8Panel>(part).setVisible(std::ranges::count(shown, part) > 0);
}

// Before the first SetArrange() the instance is empty and no order is sent.
void ActRankInfoDialog::leaveInstance() const {
    if (instance == "HHMJ") order("HHMJ_TuiChu");
    if (instance == "HHSH") order("HHSH_TuiChu");
}

}
