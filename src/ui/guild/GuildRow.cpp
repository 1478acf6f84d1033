#include "ui/guild/GuildRow.h"

#include "game/creatures/shownNames.h"

namespace guild {

void GuildRow::showGuild(const stSingleGuildinfo& guild, u32 place) {
    guildName = guild.db.szName;
    for (const int id : {labels.name, labels.leader}) get<Q8Label>(id).setShrink(true);
    get<Q8Label>(labels.place).setText(toText(place));
    get<Q8Label>(labels.level).setText(toText(guild.db.dwLevel));
    get<Q8Label>(labels.name).setText(shownName(guildName));
    get<Q8Label>(labels.leader).setText(shownName(Fields<','>{guild.szAllMasters}[0]));
    get<Q8Label>(labels.members).setText(toText(guild.dwCurGuildPlayerCount));
}

}
