#pragma once

#include "engine/component/Q8Tab.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Redraw.h"
#include "engine/component/Rows.h"
#include "game/hud/Hud.h"
#include "ui/instances/bosses/RuneWheel.h"
#include "ui/widgets/FirstAnswer.h"
#include "ui/widgets/LastAnswer.h"

namespace instances {

// The entry of the secret realm, the elite realm and the rift, each on a tab.
class SelmMiJing final : public Q8Dialog {
public:
    SelmMiJing();

private:
    enum Kind { secret = 2, elite = 3, rift = 4 }; // the ids of their tab buttons
    struct SelmMiJingCell : Row {
        using Row::Row;
        Q8Button& face = get<Q8Button>(74);
    };
    struct RiftReward : Q8Panel {
        itembox cell{*this};
    };

    void onShow() override;
    void onHide() override { trackerHold.reset(); }

    void listLevels(Kind);
    void select(Kind, const SelmMiJingCell&, int key, const Json& level);
    void showActivityHint(bool);
    void showSecretLevel(int key, const Json& level);
    void showEliteLevel(const ScriptMsg&);
    void showNeededItems(const Json&);
    void showRiftLevel(const ScriptMsg&);
    void writeOwned(std::function<void()>);
    void showRiftRewards(const Json&);
    void enter(Kind);

    Rows<SelmMiJingCell> levels{get<Q8TouchSheet>(73), get<Q8Panel>(77)};
    std::string m_ncurkey;                                       // empty while no level is selected
    LastAnswer needs;                                            // for the selected level's cost and rewards
    FirstAnswer ownNeeds{get<Q8Button>(91), get<Q8Button>(105)}; // the enter buttons wait for that answer

    std::function<void()> writeOwn = [] {}; // writes what the selected level needs, and what of it the player has
    Redraw ownRedraw{*this, [this] { writeOwn(); }};

    RuneWheel secretRunes{*this, {132, 131, 130, 129, 133, 134, 128, 127}};
    RuneWheel eliteRunes{*this, {120, 122, 118, 116, 117, 119, 121, 115}};
    Q8Panel& noRunesMark = get<Q8Panel>(83);
    std::vector<std::unique_ptr<RiftReward>> riftRewards;
    std::optional<hud::Hud::Hold> trackerHold;
};

}
