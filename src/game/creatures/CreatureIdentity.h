#pragma once

#include "game/creatures/CreatureMarks.h"
#include "game/creatures/Sighting.h"
#include "game/creatures/enumCreature.h"

// Who a creature is: its kind and look, its name, and whose side it is on.
class CreatureIdentity : public virtual CreatureMarks {
public:
    CreatureId id() const { return ownId; }

    int nType() const { return kind.type; }
    bool isPlayer() const { return kind.type == enumCreature::TYPE_PLAYER; }
    bool isNPC() const { return kind.type == enumCreature::TYPE_NPC; }
    bool isMonster() const { return kind.type == enumCreature::TYPE_MONSTER; }
    bool isPet() const { return kind.type == enumCreature::TYPE_PET; }
    bool isMonsterPlayer() const { return kind.type == enumCreature::TYPE_MONSTERPLAYER; }
    bool isHero() const { return kind.type == enumCreature::TYPE_HERO; }
    bool isBoss() const { return kind.boss; }
    int cretTypeId() const { return kind.tableRow; } // its row in the monster or the NPC table
    int dress() const { return kind.dress; }         // the number of the pack with its pictures
    u32 audioId() const { return soundSet; }         // 0: it makes no sounds

    const std::string& name() const { return plate.name; }
    const std::string& guildName() const { return plate.guildName; } // with a prefix if its guild rules the royal city
    int level() const { return plate.level; }
    int titleId() const { return plate.title; }
    std::string m_ownerboss; // the player or team that a boss belongs to

    void setName(std::string_view);
    virtual void setLevel(int level) { set(plate.level, level, plateChanged); }
    void changeTitleId(int title) { set(plate.title, title, plateChanged); }

    CreatureId masterId() const { return side.master; }
    bool belongsToMainPlayer() const; // it is the main player's hero or pet
    u32 groupId() const { return side.group; }
    bool isGroupMater() const { return side.leadsGroup; }
    int guildId() const { return side.guild; }
    int guildWarId() const { return side.battleCamp; }

    // For the PK rules; 0 for anyone but a player.
    u32 getGroupID() const { return isPlayer() ? side.group : 0; }
    int getGuildID() const { return isPlayer() ? side.guild : 0; }
    int getGuildWarID() const { return isPlayer() ? side.battleCamp : 0; }

    void changeGroupId(u32 group, bool isGroupMaster);

protected:
    explicit CreatureIdentity(enumCreature::Type type) : kind{.type = type} {}
    ~CreatureIdentity() = default;

    void setId(CreatureId id) { ownId = id; }
    void takeIdentity(const CreatureFeature&);
    void setGuildName(const std::string& shown) { set(plate.guildName, shown, plateChanged); }
    void setAudioId(u32 id) { soundSet = id; }
    virtual int dressOf(const stSimpleFeature& look) const { return int(look.dress); }

private:
    struct Kind {
        int type;
        int tableRow = 0;
        int dress = 0;
        bool boss = false;
        bool operator==(const Kind&) const = default;
    };
    struct Side {
        CreatureId master = 0;
        u32 group = 0;
        bool leadsGroup = false;
        int guild = 0;
        int battleCamp = 0;
        bool operator==(const Side&) const = default;
    };
    struct Plate {
        std::string name, guildName;
        int level = 0;
        int title = 0;
    };

    CreatureId ownId = 0;
    Kind kind;
    u32 soundSet = 0;
    Side side;
    Plate plate;
};
