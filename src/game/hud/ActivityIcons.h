#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "game/hud/codes.h"

#include <map>
#include <optional>
#include <set>

namespace hud {

// An icon at the top of the HUD, as the server's scripts define it.
struct IconVO {
    static std::optional<IconVO> from(std::string_view definition); // "id=row=index=picture=command"
    bool isHidden() const;                                          // it keeps its place in its row, but is invisible there

    int id = 0;
    int sortType = 0; // its row, 1 or 2; any other number: not shown
    int index = 0;    // from right to left
    std::string pic, lua;
};

// The icons that the server's scripts have opened.
class ActivityIcons : public One<ActivityIcons, Lifetime::role> {
public:
    static void listenToServer();
    ActivityIcons();

    const std::map<int, IconVO>& open() const { return openIcons; }
    const IconVO* find(int id) const;
    bool glows(int id) const { return glowing.contains(id) && glowing.at(id); }
    Signal<> changed;
    Signal<> wantedInFront;       // any screen may emit it to show the icons in front of the rest of the HUD
    Signal<const IconVO&> lifted; // the HUD shows this icon in the middle of the screen

    static void onClickIcons(const IconVO&);

    Signal<int /*icon*/, int /*seconds*/> countdownBegan;
    bool isLimitActOpen() const { return opensAt && Clock::getme().now() >= *opensAt; }

private:
    void define(const Head&);
    void list(const Head&);
    void remove(const Head&);
    void glowByRewards(const Head&);
    void drawAttention(const Head&);
    void countDown(const Json&);
    void openLimitedActivity() const;

    void askAboutRewards();
    void showBtnAni(int id, bool shown);
    void settle();

    std::optional<std::map<int, IconVO>> definitions;
    std::optional<Head> earlyList; // a list that has arrived before `definitions`
    std::set<int> listed;          // the icon ids in the server's latest list
    std::map<int, IconVO> openIcons;
    std::map<int, bool> glowing; // false: its glow was switched off
    int countedIcon = 0;
    std::optional<Milliseconds> opensAt;
    Scope scope;
};

}
