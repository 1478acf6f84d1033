#pragma once

#include "engine/component/Q8Component.h"
#include "engine/runtime/Watched.h"
#include "game/creatures/roleModels.h"

#include <map>

namespace hints {

// The dot on a control: yellow for `plain`, red for `counted`.
enum class Badge { none, plain, counted };
constexpr Badge countedIf(bool any) { return any ? Badge::counted : Badge::none; }
void showBadge(Q8Component&, Badge, Q8Component::HintPlace = Q8Component::HINT_CORNER, Point offset = {});

// Hints of one category.
struct Hints {
    struct Entry {
        enum Style { available = 1, counted = 2 };
        std::string key;
        std::string t2; // names what the hint is about, mostly a tab
        int st = 0, co = 0;
    };
    std::vector<Entry> entries;

    Hints about(std::string_view code) const;
    int available() const; // the number of `available` entries
    int sum() const;       // adds the counts of the `counted` entries
    Badge badge() const;
};

struct ToldHints {
protected:
    std::map<std::string, Hints, std::less<>> contents;
};

// The server's latest hints of each category, which are shown as badges:
//
//     listen(hints.changed("dz"), [this] { showBadge(tab, hints["dz"].about("qh").badge()); });
//
// `changed` and `[]` throw for a category that no feature has registered (HintCategories.h).
class IconTip : public Told<ToldHints>, public One<IconTip, Lifetime::role> {
public:
    static void listenToServer();
    IconTip();

    const Hints& operator[](std::string_view category) const;
    Signal<>& changed(std::string_view category);
    static void seen(std::string_view category, std::string_view code); // tells the server that the player has seen the hint

    // Hints that the client sets itself.
    Watched<bool> canCompound, heroWaits;

    // The HUD's badges.
    enum class Spot {
        character,
        hero,
        heroHead,
        forge,
        exchange,
        runes,
        treasures,
        compound,
        growth,
        achievements,
        guild,
        bag,
        vip,
        summary
    };
    Badge badgeOf(Spot) const;
    Badge badgeOfIcon(std::string_view picture) const;
    Signal<> badgesChanged;

private:
    void OnScriptMsg(const Json&);
    void take(const std::string& category, const Json& content);
    void askForGuides(std::string_view category) const;
    void tellBag() const;

    const Hints none;
    std::map<std::string, Signal<>, std::less<>> signals;
    Scope scope;
};

}
