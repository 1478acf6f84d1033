#pragma once

#include "engine/component/Q8Label.h"
#include "engine/component/Rows.h"
#include "game/guild/records.h"

namespace guild {

class GuildRow : public Row {
public:
    std::string guildName; // as the server sent it

protected:
    struct Labels {
        int place, level, name, leader, members;
    };
    GuildRow(const Q8Component& pattern, Labels labels) : Row(pattern), labels(labels) {}

    void showGuild(const stSingleGuildinfo&, u32 place);

private:
    const Labels labels;
};

}
