#include "game/quests/Lead.h"

#include "engine/config/BdfManager.h"
#include "engine/runtime/text.h"
#include "game/quests/kinds.h"

namespace quests {

// An entry is "…+NPC+MAP+X+Y+TITLE+BODY+NPC NAME". The title may hold the body as its second line.
Lead::Lead(int type, int status) {
    constexpr int firstOfLoop = 1, firstOfElite = 13; // for a quest to be taken; + 1 for QUESTDOING, + 2 for QUESTCOMPLETED
    constexpr std::string_view lineBreak = "<br>";
    const int first = type == JINGYING_ID ? firstOfElite : firstOfLoop;
    const Fields<'+'> entry{text("tasktouchGuide", first + (status == QUESTDOING || status == QUESTCOMPLETED ? status : 0))};

    npcid = entry.number(1);
    x = entry.number(3);
    y = entry.number(4);
    heading = entry[5];
    const std::size_t end = heading.find(lineBreak);
    title = heading.substr(0, end);
    body = end == heading.npos ? entry[6] : heading.substr(end + lineBreak.size());
    body.resize(std::min(body.size(), end == heading.npos ? body.npos : body.find(lineBreak)));
}

std::string Lead::npcLink() const { return formatText("<a href=\"event:findnpc`%d`%d`%d\">", npcid, x, y); }

}
