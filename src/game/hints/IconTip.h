#pragma once

#include "engine/component/Q8Component.h"
#include "engine/runtime/Watched.h"
#include "game/creatures/roleModels.h"

#include <map>

namespace hints {

// The dot on a control: yellow for what is available, red for what is counted.
enum class Badge { none, plain, counted };
constexpr Badge countedIf(bool any) { return any ? Badge::counted : Badge::none; }
void showBadge(Q8Component&, Badge, Q8Component::HintPlace = Q8Component::HINT_CORNER, Point offset = {});

// The hints of one category.
struct Hints {
    struct Entry {
        enum Style { available = 1, counted = 2 };
        std::string key;
        std::string t2; // what it is about: mostly a tab
        int st = 0, co = 0;
    };
    std::vector<Entry> entries;

    Hints about(std::string_view code) const;
    int available() const; // how many entries are available
    int sum() const;       // of the counts of all counted entries
    Badge badge() const;
};

struct ToldHints {
protected:
    std::map<std::string, Hints, std::less<>> contents;
};

// Receives the server's hints and keeps the latest of each category, for the badges of the HUD and of dialogs:
//
//     listen(hints.changed("dz"), [this] { showBadge(tab, hints["dz"].about("qh").badge()); });
//
// A category that no feature has registered (HintCategories.h) throws.
class IconTip : public Told<ToldHints>, public One<IconTip, Lifetime::role> {
public:
    static void listenToServer();
    IconTip();

    const Hints& operator[](std::string_view category) const;
    Signal<>& changed(std::string_view category);
    static void seen(std::string_view category, std::string_view code); // tells the server

    // Hints that don't come from the server: the client's own code sets them.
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
