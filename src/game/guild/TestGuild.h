#pragma once

#include "game/guild/OwnGuild.h"
#include "game/items/TestItems.h"

namespace guild {

// A test client that can put the player, "我", into guilds:
//
//     TestGuild game;
//     game.enterGuild(7, leader);
class TestGuild : public items::TestItems {
public:
    template <class Message> void hear(const Message& message) {
        server.push(message);
        frame();
    }
    void enterGuild(int id, int position = ordinary) { see(me().id(), "我", id, position); } // id 0: the player leaves
    void see(CreatureId creature, std::string name, int guildId, int position = ordinary) {
        PlayerIntoViewDecoder look = TestCreatures::player(creature, me().cell(), std::move(name));
        look.feature.dwClanId = guildId;
        look.feature.btClanMaster = i8(position);
        hear(look);
    }

    static stSingleGuildinfo guildNamed(std::string name, u32 id = 7) { return {.db = {.dwID = id, .szName = std::move(name)}}; }
};

}
