#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Rows.h"
#include "game/social/Rankings.h"
#include "ui/widgets/RewardRow.h"

namespace instances {

// The ranking in the battlefield's lobby, with the rewards for each place or range of places.
class WinPointsRanking {
public:
    explicit WinPointsRanking(Q8Dialog& lobby);

    static void askForFiftieth(const Asker& lobby); // requests the 50th player's points; call it before `ask`
    static void ask(const Asker& lobby);

private:
    struct zcfamepanel : Row {
        explicit zcfamepanel(const Q8Component& pattern);
        void showPlayer(const stTopInfo&);
        void showBracket(std::string places, std::string caption, std::string points);
        void showRewards(const items::Rewards&);

        RewardRow rewards;
    };

    void take(const social::RankingPage&);
    void showTiers(std::span<const stTopInfo>);
    void showMyPlace(int place);

    Q8Label& myPlace;
    Rows<zcfamepanel> rows;
    std::string fiftiethsPoints;
};

}
