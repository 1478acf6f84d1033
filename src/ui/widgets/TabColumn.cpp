/*
 * Decides which tabs of a window may open, and arranges their buttons. A press asks the gate set
 * in the constructor, which compares the tab's `TabGate` with the player's or the hero's levels
 * and explains a refusal in a notice. `select`, `landOnHint` and `withoutGates` lift that gate for
 * the length of a press. Call `hideLocked` before `closeUp`, because `closeUp` leaves out the
 * buttons that are invisible at that moment.
 */
#include "ui/widgets/TabColumn.h"

#include "engine/config/BdfManager.h"
#include "game/creatures/MainPlayer.h"
#include "game/script/notice.h"

TabGate TabGate::parse(std::string_view entry) {
    const std::vector<std::string_view> parts = splitText(entry, '|');
    if (parts.empty()) return {};
    // "3r|1&5" gives the threshold 3 with rebirths, stays visible while locked, and has 5 days.
    // Without a "|", the defaults stand: visible, and 0 days.
    TabGate gate{.threshold = leadingInt(parts[0]), .needsRebirths = parts[0].find('r') != std::string_view::npos};
    if (parts.size() > 1) {
        const Fields<'&'> rest{std::string{parts[1]}};
        gate.hidesWhileLocked = rest[0] != "1";
        gate.days = rest.number(1);
    }
    return gate;
}

TabGate TabGate::of(hud::GateBase base, int button) {
    const int index = int(base) + button;
    return BdfManager::getme().has("openLvls", index) ? parse(text("openLvls", index)) : TabGate{};
}

// The threshold applies to both values. With "3r", 2 rebirths lack rebirths at level 80, and 3
// rebirths at level 2 still lack the level.
TabGate::Lack TabGate::lack(int level, int rebirths) const {
    if (needsRebirths && rebirths < threshold) return Lack::rebirths;
    return level < threshold ? Lack::level : Lack::nothing;
}

TabColumn::TabColumn(Q8Dialog& dialog, Q8Tab& tab, Rules given) : dialog(dialog), tab(tab), rules(std::move(given)) {
    // The gate keeps `this`, so the column must stay where it is for as long as the tab can be
    // pressed.
    tab.setGate([this](int index) { return gatesLifted || admits(index); });
    if (rules.hints.empty()) return;
    badges.emplace(dialog, rules.hints);
    for (const Tab& one : rules.tabs)
        if (!one.hint.empty()) badges->add(dialog.get<Q8TabButton>(one.button), std::string{one.hint});
}

bool TabColumn::admits(int index) const {
    if (rules.homeOnly && index != 0 && hud::refusedAcrossServers()) return false;
    // The tab reports an index, but the rules name buttons, so each button is asked for its index.
    const auto indexOf = [this](const Tab& one) { return dialog.get<Q8TabButton>(one.button).tabidx; };
    const auto pressed = std::ranges::find(rules.tabs, index, indexOf);
    // A tab that the rules don't list has no level gate.
    if (pressed == rules.tabs.end()) return true;

    const MainPlayer& player = MainPlayer::getme();
    const TabGate gate = TabGate::of(rules.gates, pressed->button);
    const TabGate::Lack lack = rules.asksHero ? gate.lack(player.currentHeroLvl.get(), player.currentHeroRLvl.get())
                                              : gate.lack(player.level(), player.m_nRLevel.get());
    if (lack == TabGate::Lack::nothing) return true;

    struct Refusals {
        int level, rebirths;
    };
    // The numbers of the "unopenStr" texts: 1 and 2 speak of the player, 3 and 4 of the hero.
    const Refusals texts = rules.asksHero ? Refusals{3, 4} : Refusals{1, 2};
    const std::string why =
        formatText(text("unopenStr", lack == TabGate::Lack::level ? texts.level : texts.rebirths), gate.threshold);
    if (rules.noticeAtButton) notice(why, dialog.get<Q8TabButton>(pressed->button));
    else notice(why);
    return false;
}

void TabColumn::hideLocked() {
    const MainPlayer& player = MainPlayer::getme();
    for (const int button : textNumbers("tabbtnpos", rules.list)) {
        const TabGate gate = TabGate::of(rules.gates, button);
        if (gate.hidesWhileLocked && gate.lack(player.level(), player.m_nRLevel.get()) != TabGate::Lack::nothing)
            dialog.get<Q8TabButton>(button).hide();
    }
}

void TabColumn::closeUp(std::initializer_list<int> unlisted) {
    // For list 3, entry 301 holds the y of the top button, and entry 302 the distance from one
    // button to the next.
    const int measures = rules.list * 100;
    int y = textNumber("tabbtnpos", measures + 1);
    const int step = textNumber("tabbtnpos", measures + 2);

    std::vector<int> buttons = textNumbers("tabbtnpos", rules.list);
    buttons.insert(buttons.end(), unlisted);
    for (const int id : buttons) {
        Q8TabButton& button = dialog.get<Q8TabButton>(id);
        // A hidden button doesn't use up a step. With a top of 100 and a step of 60, the visible
        // buttons around a hidden one stand at 100 and 160.
        if (!button.visible()) continue;
        button.setY(float(y));
        y += step;
    }
}

bool TabColumn::landOnHint() {
    // There are no badges at all if the rules name no category of hints.
    const std::optional<int> hinted = badges ? badges->firstHinted() : std::nullopt;
    if (hinted) select(*hinted);
    return hinted.has_value();
}

void TabColumn::select(int button) {
    withoutGates([&] { tab.press(dialog.get<Q8TabButton>(button)); });
}

void TabColumn::withoutGates(const std::function<void()>& press) {
    // The destructor puts the gates back even if `press` throws.
    struct Restore {
        bool& flag;
        ~Restore() { flag = false; }
    } const restore{gatesLifted};
    gatesLifted = true;
    press();
}
