/*
 * Declares the rows for guild members and for applicants, which find their controls by number in a
 * copied pattern. `setinfo` replaces everything that a record supplies, so a row can be given
 * another player. The public names tell the row's user whom a tap concerns.
 */
#pragma once

#include "engine/component/Q8Button.h"
#include "engine/component/Q8Label.h"
#include "engine/component/Rows.h"
#include "game/guild/records.h"

namespace guild {

// The third row, for example, stands at x 15 and y 7 + 2 * 104 = 215.
inline constexpr RowPlaces listRowPlaces{.at = {15, 7}, .pitch = {0, 104}}; // for the lists of members, applicants and guilds

class guildMembercell : public Row {
public:
    explicit guildMembercell(const Q8Component& pattern);

    void setinfo(const stSingleGuildMemberInfo&);
    // Changes the position alone. The colours depend on the online state from the last `setinfo`,
    // so that comes first.
    void setPower(int position);
    void setSelected(bool selected) { highlight.setVisible(selected); }

    std::string mbName; // as the server sent it
    int mbPower = 0;

private:
    Q8Label& post = get<Q8Label>(114);
    Q8Label& name = get<Q8Label>(112);
    Q8Label& level = get<Q8Label>(111);
    Q8Label& job = get<Q8Label>(110);
    Q8Label& dedication = get<Q8Label>(113);
    Q8Label& state = get<Q8Label>(298);
    Q8Panel& head = get<Q8Panel>(412);
    Q8Panel& highlight = get<Q8Panel>(315);
    bool isOnline = false;
};

// A player who has asked to join.
class guildjoinmembercell : public Row {
public:
    explicit guildjoinmembercell(const Q8Component& pattern);

    void setinfo(const szAskJoinUserInfo&);

    std::string cur_name; // as the server sent it
    // Public, because the row gives the two buttons no action itself.
    Q8Button& accept = get<Q8Button>(231);
    Q8Button& refuse = get<Q8Button>(230);

private:
    Q8Label& name = get<Q8Label>(232);
    Q8Label& job = get<Q8Label>(233);
    Q8Label& level = get<Q8Label>(234);
    Q8Label& sex = get<Q8Label>(235);
    Q8Panel& head = get<Q8Panel>(411);
};

}
