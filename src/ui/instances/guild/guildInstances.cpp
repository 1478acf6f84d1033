#include "ui/instances/guild/guildInstances.h"

#include "game/script/orders.h"

namespace instances {

GuildEntry::GuildEntry(const std::string& layoutName, std::string enterRequest) : Q8Dialog(layoutName) {
    get<Q8Button>(8).onTap([name = std::move(enterRequest)] { order(name); });
    onCode(1, [this] { show(); });
}

GuildMiJingXinxi::GuildMiJingXinxi() : Q8Dialog("hanghuimijingxinxi") { onCode(1, &GuildMiJingXinxi::fill); }

void GuildMiJingXinxi::fill(const Json& realm) {
    std::vector<ScoreBoard::Line> lines;
    for (const Json& entry : realm["PHB"].numbered())
        if (entry.has("name")) lines.push_back({.name = entry.text("name"), .score = toText(entry.number64("sh"))});
    board.show(lines);
    showInPlace();
}

}
