#pragma once

#include "engine/component/Q8Button.h"
#include "engine/component/Q8Label.h"
#include "engine/component/Rows.h"
#include "game/social/Team.h"

namespace social {

// A member of the player's team.
class singlePlayerCard : public Row {
public:
    explicit singlePlayerCard(const Q8Component& pattern);

    void showMember(const TeamMember&);
    void markAsCaptain(bool on, std::size_t teamSize);
    void setSelected(bool selected) { highlight.setVisible(selected); }

    TeamMember member{};

private:
    Q8Panel& highlight = get<Q8Panel>(164);
    Q8Panel& captainMark = get<Q8Panel>(89);
    Q8Label& captainLine = get<Q8Label>(154);
};

// A player nearby, or the captain of a team nearby.
class playerNearBycell final : public Row {
public:
    explicit playerNearBycell(const Q8Component& pattern);

    struct Person {
        std::string name;
        int job, sex, level;
    };
    void showPlayer(const Person&, const std::string& guildName);
    void showTeam(const Person& captain, std::size_t teamSize);

private:
    void showPerson(const Person&);

    Q8Label& guildOrSize = get<Q8Label>(107);
    Q8Button& inviteButton = get<Q8Button>(140);
    Q8Button& applyButton = get<Q8Button>(148);
    std::string playerName;
};

// An invitation to a team or an application to the player's team.
class TeamApplyPanel : public Row {
public:
    using Row::Row;

    void showRequest(const TeamRequest&);
};

}
