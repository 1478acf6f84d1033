/*
 * Receives the server's messages about levels, health, experience, money and buffs and writes them
 * into the main player or other creatures. After a value is stored, gains and level changes are
 * passed on through the signals of `Gains`, and buffs through `buffsChanged`. `KnownLevel` links
 * the two ways in which a new level arrives, the level message and the base values, so that a
 * level is announced once. `listenToCharacterState` registers all handlers.
 */
#include "engine/config/mydb_gamecfg.h"
#include "game/combat/spells/MagicManager.h"
#include "game/combat/state/BuffImage.h"
#include "game/combat/state/Gains.h"
#include "game/combat/state/records.h"
#include "game/combat/state/stateMessages.h"
#include "game/creatures/MsgProc_Cret.h"
#include "game/creatures/skillIds.h"
#include "game/creatures/sounds.h"
#include "game/scene/WorldScene.h"
#include "game/script/notice.h"
#include "game/script/orders.h"

namespace combat {

namespace {

void tellGain(Gain::Kind kind, i64 amount) { Gains::getme().gained({kind, amount}); }

// Changes a copy and assigns it as a whole, so that nothing reads a record of which only a part is
// new.
void changeBaseValues(MainPlayer& player, const auto& change) {
    AvatarBaseAbilityDecoder values = player.baseability;
    change(values);
    player.baseability = values;
}

void setInnerPower(Player& player, i32 most, i32 spent) {
    // The server sends what is spent, and the player holds what is left: 100 with 30 spent gives
    // 70, and 130 spent gives 0. The difference is taken in 64 bits so that it can't overflow, and
    // `std::max` keeps the upper bound from falling below the lower, which `std::clamp` doesn't
    // allow.
    player.NeigongChange(int(std::clamp<i64>(i64{most} - spent, 0, std::max(most, 0))), most);
}

// The level up to which `levelChanged` was emitted; 0 until the server has sent the first base values.
struct KnownLevel : One<KnownLevel, Lifetime::role> {
    int level = 0;
};

void tellLevel(const LevelChange& change) {
    // Set before the signal is emitted. The loop in `onBaseValues` ends through this, and base
    // values with the same level won't announce it again.
    KnownLevel::getme().level = change.now;
    if (change.isJudgedByServer()) ask("CTG_IS_OPEN");
    Gains::getme().levelChanged(change);
}

void onBaseValues(MainPlayer& player, const AvatarBaseAbilityDecoder& m) {
    player.m_dwGold = u32(m.dwGold);
    player.m_dwBindGold = m.dwBindGold;
    player.m_dwBindMoney = m.dwGiftsGold;
    player.m_dwMoney = m.dwZhuGold + m.dwBindRmb;
    player.baseability = m;
    player.m_GuildJF = m.dwJiFenGold;
    player.m_dwHonorvalue = m.dwHonorNum;
    player.setLevel(m.dwLevel);
    // This message has no maxima, so the present ones are kept; `onAbility` brings them.
    player.HealthChange({m.nNowHp, player.health().m_nMaxHp, m.nNowMp, player.health().m_nMaxMp});
    setInnerPower(player, m.nNeigongMax, m.nNeigongnum);
    player.m_nPKModel = m.btPkModel;
    constexpr int mostAnnounced = 100; // a wrong level from the server must not occupy the client for long
    int& known = KnownLevel::getme().level;
    // Going from 10 to 500 starts at 400 and so announces 100 levels. The first base values find 0
    // here and announce none.
    if (known > 0 && known < m.dwLevel) known = std::max(known, m.dwLevel - mostAnnounced);
    while (known > 0 && known < m.dwLevel) tellLevel({.before = known, .now = known + 1}); // raises `known`
    // Also takes over a lower level, which isn't announced.
    known = m.dwLevel;
}

void onAbility(MainPlayer& player, const AvatorAbilityDecoder& m) {
    // Type 0 is the player himself; other values are looked up as the job of one of his heroes.
    if (m.dwType == 0) {
        player.ability = m.ability;
        player.HealthChange({player.health().m_nHp, m.ability.nMaxHP, player.health().m_nMp, m.ability.nMaxMP});
        player.fightPower = m.fightPower;
    } else if (HeroValues* hero = player.heroOfJob(m.dwType)) {
        hero->ability = m.ability;
        hero->fightPower = m.fightPower;
        // `heroFightPower` belongs to the current hero, so the values of another one must not
        // replace it.
        if (m.dwType == player.currentHeroJob) player.heroFightPower = m.fightPower;
    }
}

void onAbilityOf(MainPlayer& player, const stCretGetAbility& m) {
    HeroValues* hero = player.heroOfJob(player.currentHeroJob);
    // The second test leaves out a `heroTmpId` of 0, which would otherwise match a message for the
    // id 0.
    if (m.dwTargetTmpId == player.id()) player.ability = m.TargetAbility;
    else if (hero && player.heroTmpId != 0 && m.dwTargetTmpId == player.heroTmpId) hero->ability = m.TargetAbility;
}

void onExperience(MainPlayer& player, const ExperienceUpDecoder& m) {
    // Comes before the test for 0, so a hero's total is taken over even if nothing was added.
    if (m.nType == m.ofHero) {
        player.heroExp = m.i64Exp;
        return tellGain(Gain::heroExperience, m.dwAdd);
    }
    if (m.dwAdd == 0) return;
    // Told to the player, but his own total stays as it is.
    if (m.nType == m.onlyReported) return tellGain(Gain::reportedExperience, m.dwAdd);
    changeBaseValues(player, [&](auto& values) { values.i64NowExp = m.i64Exp; });
    tellGain(Gain::experience, m.dwAdd);
}

void onBuff(MainPlayer& player, const AvatorNextHitEffectDecoder& m) {
    // The time is unsigned and could exceed an `int`; without the limit a very long buff might
    // become negative.
    const int id = m.dwMagicID, seconds = int(std::min<u32>(m.dwTime, std::numeric_limits<int>::max()));
    const Milliseconds now = Clock::getme().now();
    const auto held = player.m_BuffMap.find(id);
    if (m.btBuffOrAction == m.added) {
        const stBuffInfoData& row = mydb_gamecfg::getme().magicBuff(id, m.btLevel);
        // A time of 0 stands for no end and is stored as -1. A buff that is already held is
        // replaced, with a new start.
        player.m_BuffMap[id] = {.nBuffID = id,
                                .nBuffLevel = m.btLevel,
                                .nBuffTime = seconds == 0 ? -1 : seconds,
                                .nBuffStartTime = now,
                                .nBuffResidue = m.nValue,
                                .szBuffMsg = row.bufftips,
                                .nBuffIcon = row.bufficon != 0 ? row.bufficon : id};
    } else if (m.btBuffOrAction == m.removed && held != player.m_BuffMap.end()) {
        player.m_BuffMap.erase(held);
    } else if (m.btBuffOrAction == m.refreshed && held != player.m_BuffMap.end()) {
        // A refresh changes time and value only; level, text and icon stay from when the buff was
        // added.
        held->second.nBuffTime = seconds;
        held->second.nBuffStartTime = now;
        held->second.nBuffResidue = m.nValue;
    } else {
        // Also reached for removing or refreshing a buff that isn't held, so no signal is sent
        // without a change.
        return; // `m.nextHit` isn't needed: each attack chooses its effect from the buffs.
    }
    player.buffsChanged();
}

void onGold(MainPlayer& player, const GoldChangeDecoder& m) {
    // At the limit neither the amount nor a gain is taken from the message.
    if (m.boMax) return notice("金币已达上携带上限！");
    player.m_dwGold = u32(m.nGold);
    tellGain(Gain::gold, m.nChanged);
}

void onBoundGold(MainPlayer& player, const stCretBindGoldChangeCmd& m) {
    if (m.boMax) notice("绑定金币已达上携带上限！");
    else player.m_dwBindGold = m.dwBindGold;
    // Spent bound gold isn't told, whereas `onGold` passes negative amounts on. A gain is told
    // even at the limit.
    if (m.nChanged > 0) tellGain(Gain::boundGold, m.nChanged);
}

void playOn(const BaseCreature& creature, int effect) {
    // Values may arrive while there is no map to show an effect on; then the effect is dropped.
    if (MapView::live())
        MagicManager::getme().CreateMagic(
            {.magic = effect, .source = creature.id(), .target = creature.id(), .start = creature.drawPoint()});
}

// Handled even while a map loads, like the messages about experience.
void onOwnLevel(MainPlayer& player, const GradeUpDecoder& m) {
    if (m.dwTempId != player.id()) return;
    // Has to be made before `setLevel`, as it reads the old level from the player.
    const LevelChange change{player.level(), int(m.dwLevel), m.LevelUpTime};
    changeBaseValues(player, [&](auto& values) { // first, or listeners would see the new level with the old experience
        values.dwLevel = change.now;
        values.i64NowExp = m.i64LeftExp;
        values.i64MaxExp = m.i64MaxExp;
    });
    player.setLevel(change.now);
    playSound("sound_sys_shengji");
    playOn(player, skillIds::LEVEL_UP);
    // Comes last, so that listeners find the new level and experience in the player.
    tellLevel(change);
}

void onOthersLevel(const GradeUpDecoder& m) {
    constexpr u32 firstHeroLevel = 39;
    BaseCreature* creature = CreatureManager::getme().Get(m.dwTempId);
    // The main player's own level is handled by `onOwnLevel`, and doing it here too would set it
    // twice.
    if (!creature || creature->isMainPlayer()) return;
    creature->setLevel(int(m.dwLevel));
    if (!creature->isHero()) return;
    MainPlayer& player = MainPlayer::getme();
    const bool isOwn = creature->belongsToMainPlayer();
    // A hero that doesn't count as his own still shows the effect at level 39 while
    // `isJustActiveHero` is set.
    if (isOwn || (m.dwLevel == firstHeroLevel && player.isJustActiveHero)) playOn(*creature, skillIds::HERO_LEVEL_UP);
    if (isOwn) changeBaseValues(player, [&](auto& values) { values.i64MaxHeroExp = m.i64MaxExp; });
}

void onMagicSpent(const AvatarSpellChangeDecoder& m) {
    // Only the mana is new; the health is passed back unchanged because `HealthChange` takes all
    // four values.
    if (BaseCreature* creature = CreatureManager::getme().Get(m.dwTempId))
        creature->HealthChange({creature->health().m_nHp, creature->health().m_nMaxHp, m.nMp, m.nMaxMp});
}

void onInnerPower(const stCretChuanNeigongzhifasong& m) {
    // The cast gives null both for an unknown id and for a creature that isn't a player, such as a
    // monster.
    if (auto* player = dynamic_cast<Player*>(CreatureManager::getme().Get(m.dwTmpId)))
        setInnerPower(*player, m.nNeigongmax, m.nNeigongnum);
}

// It is itself the scope of its subscriptions, so they last as long as this object does.
struct CharacterMessages : Scope, One<CharacterMessages, Lifetime::run> {
    template <class Record> void ofPlayer(void (*handler)(MainPlayer&, const Record&)) {
        MsgProc::getme().on(*this, [handler](const Record& m) {
            // The player is looked up for each message, because this object can exist without one.
            // Messages that come then are dropped.
            if (MainPlayer* player = MainPlayer::live()) handler(*player, m);
        });
    }

    CharacterMessages() {
        ofPlayer(onBaseValues);
        ofPlayer(onAbility);
        ofPlayer(onAbilityOf);
        ofPlayer(onExperience);
        ofPlayer(onOwnLevel);
        ofPlayer(onBuff);
        ofPlayer(onGold);
        ofPlayer(onBoundGold);
        // The plus turns the lambda into a function pointer, without which `Record` could not be
        // deduced.
        ofPlayer(+[](MainPlayer& me, const OriginalCoinChangeDecoder& m) { me.m_dwMoney = u32(m.dwZhuGold); });
        ofPlayer(+[](MainPlayer& me, const OriginalBindCoinChangeDecoder& m) { me.m_dwBindMoney = u32(m.dwGiftZhuGold); });
        ofPlayer(+[](MainPlayer& me, const stCretHonorChanged& m) { me.m_dwHonorvalue = m.dwHonor; });
        ofPlayer(+[](MainPlayer& me, const AvatarguildJiFenDecoder& m) { me.m_GuildJF = m.dwJiFen; });
        ofPlayer(+[](MainPlayer& me, const stCretPetDie& m) { me.curPetDressId = m.btLife != 0 ? int(m.dwPetBaseId) : 0; });
        ofPlayer(+[](MainPlayer& me, const stCretPkModelEnDecoder& m) { me.m_nPKModel = m.btPkModel; });
        ofPlayer(+[](MainPlayer& me, const stHeroState& m) { me.heroState = m.btState; });
        ofPlayer(+[](MainPlayer&, const stCretChuanNeiGongAddExp& m) { tellGain(Gain::innerPowerExperience, m.nNeiGongExp); });
        // Registered only so that the log doesn't report them as unknown.
        ofPlayer(+[](MainPlayer&, const AvatarguildgongxianDecoder&) {});
        ofPlayer(+[](MainPlayer&, const stCretNGValueChange&) {});

        MsgProc_Cret& messages = MsgProc_Cret::getme();
        messages.onItsMap(onOthersLevel);
        messages.onItsMap(onMagicSpent);
        messages.onItsMap(onInnerPower);
        // `BuffImage` lives as long as a map, so it is created again whenever a stage is ready. It
        // attaches itself to the `WorldScene`, hence the test.
        listen(messages.stageReady, [] {
            if (WorldScene::live()) BuffImage::getme();
        });
    }
};

}

void listenToCharacterState() { CharacterMessages::getme(); }

}
