#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "game/hud/codes.h"

#include <map>
#include <optional>
#include <set>

namespace hud {

// An icon of the activity bar, as the server's scripts define it.
struct IconVO {
    static std::optional<IconVO> from(std::string_view definition); // "id=row=index=picture=command"
    bool isHidden() const; // it has a place in the first row, but shows only while `lifted` presents it

    int id = 0;
    int sortType = 0; // its row, 1 or 2; with any other number the icon is open but isn't shown
    int index = 0;    // from right to left
    std::string pic, lua;
};

// The icons at the top of the HUD, which the server's scripts define, add, remove and make glow.
class ActivityIcons : public One<ActivityIcons, Lifetime::role> {
public:
    static void listenToServer();
    ActivityIcons();

    const std::map<int, IconVO>& open() const { return openIcons; }
    const IconVO* find(int id) const;
    bool glows(int id) const { return glowing.contains(id) && glowing.at(id); }
    Signal<> changed;
    Signal<> wantedInFront;       // to be shown in front of the rest of the HUD; any screen may emit it
    Signal<const IconVO&> lifted; // the HUD presents this icon in the middle of the screen

    static void onClickIcons(const IconVO&);

    // One icon may count down to the start of its activity.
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
    std::set<int> listed;          // the icons of the latest list, open or not
    std::map<int, IconVO> openIcons;
    std::map<int, bool> glowing; // false: its glow was switched off
    int countedIcon = 0;
    std::optional<Milliseconds> opensAt;
    Scope scope;
};

}
