/*
 * Turns an NPC's words and an optional quest element into the one dialog message that the client
 * shows, for code and answer files alike.
 */
#include "features/quests/server/talk.h"

#include "engine/config/mydb_gamecfg.h"
#include "game/quests/records.h"

namespace quests::server {

void talk(Visitor& visitor, int npcId, std::string_view words, std::string_view quest) {
    const auto& everybody = visitor.realm.world.inhabitants();
    // An NPC that is not among the inhabitants still gets its message, with 0 as the id.
    const auto npc = std::ranges::find(everybody, npcId, &Inhabitant::npcId);
    const std::string name = mydb_gamecfg::getme().npc(npcId).npcname;
    visitor.send(
        TalkWithNPCDecoder{.dwtmpid = npc == everybody.end() ? 0 : npc->id,
                           .str = formatText(R"(<npc id="%d" npcname="%s" text="%s">%s</npc>)", npcId, name, words, quest)});
}

void installTalk(Realm& realm) {
    realm.answers.addWord("talk", 1, [](Visitor& visitor, const Fields<' '>& given) {
        const std::string rest = given.from(1);
        // Without a quest element `find` gives `npos`; cut to the size, it makes everything words
        // and the quest empty.
        const std::size_t questAt = std::min(rest.find("<quest>"), rest.size());
        talk(visitor, given.number(0), rest.substr(0, questAt), rest.substr(questAt));
        return true;
    });
}

}
