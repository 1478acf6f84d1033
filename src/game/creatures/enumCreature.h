#pragma once

#include "engine/runtime/types.h"

// Messages contain these values as plain numbers, and may contain other numbers too.
namespace enumCreature {

enum State {
    STATE_STAND,
    STATE_WALK,
    STATE_RUN,
    STATE_FIGHT,
    STATE_MAGIC,
    STATE_BEATEN,
    STATE_DIE,
    STATE_crit,
    STATE_RUSH,
    STATE_BACK, // pushed back
    STATE_HOLD, // on guard after an attack, until the next one is possible
    STATE_DEAD,
    STATE_HUMAN_FIGHT = 103, // the client doesn't use these two
    STATE_HUMAN_MAGIC
};

enum Sex { SEX_MALE_NONE, SEX_MALE, SEX_FEMALE };
enum Job { JOB_NONE, JOB_WARRIOR, JOB_WIZZARD, JOB_TAOIST };

enum Type {
    TYPE_PLAYER = 1,
    TYPE_NPC,
    TYPE_MONSTER,
    TYPE_PET,           // a monster with a master
    TYPE_MONSTERPLAYER, // a monster in human shape
    TYPE_HERO           // a player's companion
};

enum PkModel {
    PKMODEL_PEACEMODE,
    PKMODEL_TEAMMODE,
    PKMODEL_GUILDMODE,
    PKMODEL_GUILDWARMODE,
    PKMODEL_CLASSMODE,
    PKMODEL_GOODANDEVILMODE,
    PKMODEL_ALLTHEMODE,
    PKMODEL_SAFEMODE
};

// The tints of bodies: entries of the text section `colorStateSection`.
enum ColorState { NORMALSTATE = 1, POSIONSTATE, PETRIFACTIONSTATE, FIREWARNING };
inline constexpr std::string_view colorStateSection = "basecreature_colorState";

inline constexpr std::string_view TYPE_DEFAUT_GUILDNMAE = "无帮派";

}
