#pragma once

#include "engine/component/Q8Label.h"
#include "engine/component/Rows.h"
#include "game/social/rankRecords.h"
#include "ui/widgets/Digits.h"

namespace social {

// The text in the value column of a ranking of this type.
std::string rankedValue(int type, const stTopInfo&);

class RankPanel final : public Row {
public:
    explicit RankPanel(const Q8Component& pattern);

    void setRankInfo(int type, int place, const stTopInfo&);
    void setSelected(bool selected) { highlight.setVisible(selected); }

    std::string playerName; // as received, with the server's tag, such as "[2区]"
    int heroJob = 0;        // 0: the row ranks the player, not a hero

private:
    void showPlace(int place);

    Q8Label& name = get<Q8Label>(20);
    Q8Label& job = get<Q8Label>(21);
    Q8Label& value = get<Q8Label>(22);
    Q8Label& guild = get<Q8Label>(48);
    Q8Panel& badge = get<Q8Panel>(23);
    Q8Panel& highlight = get<Q8Panel>(55);
    Digits digits{badge, {.pattern = "rank_num1_%s_1", .pitch = 20}};
};

}
