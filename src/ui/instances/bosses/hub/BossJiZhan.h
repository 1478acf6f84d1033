#pragma once

#include "engine/component/Q8TouchSheet.h"
#include "game/hud/GameData.h"
#include "ui/instances/bosses/hub/BossDetails.h"
#include "ui/instances/bosses/hub/bossJiZhanCell.h"
#include "ui/widgets/HintBadges.h"

namespace instances {

// The boss hub, with a tab for each kind of boss. The page "wild" opens the wild bosses' tab. The page "outside" does so only if
// the personal bosses' tab has a hint.
class BossJiZhan final : public Q8Dialog {
public:
    BossJiZhan();

    static constexpr std::string_view wildPage = "wild", outsidePage = "outside";
    bool showsPage(std::string_view name) const override;

private:
    void onWish(const Wish&) override;
    void onShow() override;
    void landOnHint() override;

    void setSelectBtn(BossKind);
    void processMsg(BossKind);
    template <BossKind kind, BossList (*read)(const Json&)> void receive(const Json& entries);
    void showList(const BossList&);
    void select(const bossJiZhanCell&, const ListedBoss&);
    void challenge();

    void takeHomeMaps(const Json& mapIds) { details.setHomeMaps(mapIds); }
    void takeKillMarkers(const Json&);
    void openOnWildBosses();

    Q8Tab& tabs = get<Q8Tab>(5);
    Q8Button& challengeButton = get<Q8Button>(158);
    Q8TouchSheet& sheet = get<Q8TouchSheet>(71);
    Rows<bossJiZhanCell> cells{sheet, get<Q8Panel>(34), {.at = {0, 0}, .pitch = {0, 78}}};
    BossDetails details{*this};
    HintBadges hints{*this, "boss", {{int(BossKind::personal), "grbs"}}};

    // Asks which bosses are up, but only once if the window opens on the wild bosses' tab.
    Redraw statusQuestion{*this, [this] { hud::GameData::getme().getBossStatus(*this); }};

    std::optional<BossKind> tab;
    // False after the server's code 20. A hint at the personal bosses then opens the wild bosses' tab.
    bool msgOpen = true;
};

}
