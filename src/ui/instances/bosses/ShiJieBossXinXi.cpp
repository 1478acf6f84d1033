#include "ui/instances/bosses/ShiJieBossXinXi.h"

#include "game/creatures/MainPlayer.h"
#include "game/script/formats.h"
#include "game/script/orders.h"

namespace instances {

ShiJieBossXinXi::ShiJieBossXinXi() : Q8Dialog("shijiebossxinxi") {
    ownDamage.setShrink(true);
    listen(fold.toggled, [this] { inspirations.hide(); });
    get<Q8Button>(51).onTap([this] { inspirations.setVisible(!inspirations.visible()); });
    get<Q8Button>(46).onTap([] { order("WorldBOSS_GuWu", 1); });
    get<Q8Button>(47).onTap([] { order("WorldBOSS_GuWu", 2); });

    onCode(1, &ShiJieBossXinXi::showTime);
    onCode(2, &ShiJieBossXinXi::showDamage);
    onCode(3, [] {});
    onCode(4, &ShiJieBossXinXi::showCosts);
}

void ShiJieBossXinXi::showTime(int seconds) {
    clock.start(seconds);
    if (seconds > 0) timeLeft.setText(secondtominutetime(seconds)); // replaces the text from `clock` for the first second
    showInPlace();
}

// The ranking is one text: "NAME+DAMAGE+NAME+DAMAGE".
void ShiJieBossXinXi::showDamage(const Json& data) {
    constexpr Ink others{0xEADF9D};
    ownDamage.setText(FormatCount(data.number64("mydamage")));
    const Fields<'+'> ranking{data.text("rank")};
    std::vector<ScoreBoard::Line> lines;
    for (std::size_t i = 0; i + 1 < ranking.size(); i += 2) {
        const bool isOwn = ranking[i] == MainPlayer::getme().name();
        lines.push_back({toText(lines.size() + 1), ranking[i], FormatCount(ranking.number64(i + 1)), isOwn ? green : others});
    }
    board.show(lines);
}

void ShiJieBossXinXi::showCosts(const Json& costs) {
    constexpr int firstCurrency = 1, itsLabel = 49, otherLabel = 48;
    for (const Json& cost : costs.list())
        get<Q8Label>(cost.number("huobitype") == firstCurrency ? itsLabel : otherLabel).setText(cost.text("need"));
}

}
