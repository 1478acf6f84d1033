/*
 * Binds the contest page's controls to their numbers in the layout when the page is built. The
 * private methods run on messages and write the data straight into these members, so no copy of a
 * message is kept. `sections` decides which contest is asked for, and `timeLeft` runs on by itself
 * after a message has started it.
 */
#pragma once

#include "engine/component/Page.h"
#include "ui/events/ServerTabs.h"
#include "ui/events/claimLooks.h"
#include "ui/events/merge/EventClock.h"
#include "ui/widgets/RewardRow.h"

namespace events {

// A contest between the merged zones, and one between their players. Each has its own tab.
class ContestPage final : public Page {
public:
    explicit ContestPage(Q8Dialog&);
    void open(); // selects the zones' tab

private:
    // A name and a score in two labels of the layout. It holds references, so `write` can be
    // const.
    struct Standing {
        Standing(Q8Dialog&, int nameLabel, int scoreLabel);
        void write(const std::string& who, const std::string& points) const;
        Q8Label &name, &score;
    };
    // A row of reward cells with the button that claims it.
    struct Reward {
        Reward(Q8Dialog&, int cellPanel, int button, int claimedMark, ClaimLook);
        void show(const Json& rewards, int state);
        RewardRow cells;
        ClaimButton claim;
    };

    void fillZones(const Json&);
    void fillPlayers(const Json&);
    void showJointRewards(const std::vector<Json>&);
    void showRanking(const Json& ranks);
    void markSections(const Json& hints);

    ServerTabs sections;
    Q8Label& bossPageTime = get<Q8Label>(89);
    // Has to stay below `bossPageTime`, because its initialiser takes the label's address through
    // that reference.
    EventClock timeLeft{*this, {&get<Q8Label>(14), &get<Q8Label>(146), &bossPageTime}};

    Standing ownZone{frame, 19, 20};
    std::array<Standing, 3> otherZones{Standing{frame, 24, 27}, Standing{frame, 25, 28}, Standing{frame, 26, 29}};
    std::array<Reward, 2> zoneRewards{Reward{frame, 16, 21, 144, looks::kfan()}, Reward{frame, 31, 32, 145, looks::kfan()}};

    RewardRow rankRewards{std::vector<Q8Component*>{&get<Q8Panel>(38), &get<Q8Panel>(41), &get<Q8Panel>(44)}};
    std::array<Standing, 3> topThree{Standing{frame, 48, 56}, Standing{frame, 51, 57}, Standing{frame, 54, 58}};
    std::array<Reward, 4> jointRewards{Reward{frame, 70, 73, 103, looks::anniu()}, Reward{frame, 75, 77, 104, looks::anniu()},
                                       Reward{frame, 79, 81, 105, looks::anniu()}, Reward{frame, 83, 85, 106, looks::anniu()}};
};

}
