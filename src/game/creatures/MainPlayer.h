#pragma once

#include "engine/component/Countdown.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/Watched.h"
#include "game/creatures/Player.h"
#include "game/creatures/roleModels.h"

#include <unordered_map>

struct stBuffInfo {
    int nBuffID = 0, nBuffLevel = 0;
    int nBuffTime = -1; // seconds; -1: no end
    Milliseconds nBuffStartTime{};
    int nBuffResidue = 0; // what is left of it: charges, or damage to absorb
    std::string szBuffMsg;
    int nBuffIcon = 0;
};

struct HeroValues {
    Watched<stARpgAbility> ability;
    Watched<i64> fightPower;
};

// Values that a silent re-login resets.
struct PassingState {
    Watched<u32> m_GuildJF;                        // guild points
    int curPetDressId = 0;                         // the look of the player's pet; 0: no pet
    std::unordered_map<int, stBuffInfo> m_BuffMap; // by buff or skill id
};

// What the server sends only about the player's own character.
struct CharacterState {
    Watched<u32> m_dwMoney, m_dwBindMoney; // the premium currency
    Watched<u32> m_dwGold, m_dwBindGold;
    Watched<u32> m_dwHonorvalue;

    Watched<int> m_nRLevel; // rebirths
    Watched<AvatarBaseAbilityDecoder> baseability;
    Watched<stARpgAbility> ability;
    Watched<i64> fightPower;
    Watched<int> m_nPKModel;                // enumCreature::PkModel
    Watched<int> m_btGmType;                // above 0: a game master
    int m_nGroupType = 2;                   // TeamMode: how invitations and applications to a team are answered
    int m_nCreateday = 0, m_nLoginDays = 1; // days since the character was created; days with a login

    Watched<int> currentHeroJob; // 0: no hero
    Watched<int> currentHeroSex, currentHeroLvl, currentHeroRLvl;
    Watched<bool> currentHeroDead;
    Watched<int> currentHeroReliveTime; // seconds left
    bool BoHerolvlchange = false;       // the hero's level has risen, and that has not been shown yet
    bool isJustActiveHero = false;      // the first hero was just created
    Watched<int> heroState;             // stHeroState: whether it follows, attacks or defends
    Watched<i64> heroExp;
    Watched<i64> heroFightPower;
    std::array<HeroValues, 3> heroes;
    HeroValues* heroOfJob(int job) { return job >= 1 && job <= 3 ? &heroes[std::size_t(job - 1)] : nullptr; }

    std::unordered_map<int, int> m_EnermyGuildMap; // by guild id: the guilds at war with the player's own
};

// The player's own character. It is created when the game server lets the player in, and has a place after the first `enterMap`.
// PlayerController steers it; PlayerActions sends its requests.
class MainPlayer final : public Player, public CharacterState, public Told<PassingState>, public One<MainPlayer, Lifetime::role> {
public:
    MainPlayer();
    void enterMap(const InitGameStageDecoder&);
    void arriveAsTold(const InitGameStageDecoder&); // sets only its name, id, place, and whether it is dead

    bool isMainPlayer() const override { return true; }
    void enterSight(const Sighting&) override;
    void featureChanged(const CreatureFeature&) override;
    void setLevel(int) override;
    void HealthChange(const CreatureHealth&) override;

    i64 curExp() const { return baseability.get().i64NowExp; }
    void setHeroInfo(const HeroInfoDecoder&);

    // These three are emitted whenever the server sends the value, even an unchanged one.
    Signal<> lookTold; // job, dress, title, team, guild and rank, VIP level
    Signal<> levelTold, healthTold;
    Signal<> vipRaised; // he has topped up: a window that offers this asks for its data again
    // Emitted after a silent re-login, when the server has sent the player's place and belongings.
    Signal<> returned;
    Signal<> buffsChanged; // emit it after changing `m_BuffMap`
    Signal<> moved;
    Signal<bool /*endsWalk*/> jumped; // the server has put it elsewhere on the map
    Signal<> hurt;                    // the player was hit; `health` is already up to date

    bool m_boLock() const { return !isIdle(); } // an action is running, and no other may begin
    bool CheckWalk_RunDelayTime() const;        // whether the next step may begin
    MapCell GetFrontTitle(int direction, int distance = 1) const;
    void beginStep();                                      // one cell ahead
    void noteCast() { began.cast = Clock::getme().now(); } // for a cast that shows no motion

    // `selected` is the creature that the HUD shows, `hitTarget` the one that the player acts on. In automatic fighting they may
    // differ. Each is null while its creature is out of sight.
    BaseCreature* selected() const;
    BaseCreature* hitTarget() const;
    bool isSelected(const BaseCreature& creature) const { return selectedId != 0 && creature.id() == selectedId; }
    void setHitTarget(BaseCreature*, bool selects = true);
    void select(BaseCreature*); // null also drops the target
    Signal<> selectionChanged;
    bool m_boAutoBattle = false;               // the player keeps attacking the target
    bool canStrike(const BaseCreature&) const; // false for an NPC, a corpse, itself, its hero and its pets
    CreatureId heroTmpId = 0;                  // 0 unless its hero is in sight

    void noteEntered(BaseCreature&);
    void noteLeaving(const BaseCreature&);
    void noteDeath(const BaseCreature&);

    bool MagicTargetIsInRange(const BaseCreature*, int range = 1) const;
    int nowSkillID() const; // the skill that a tap attacks with

    struct Loudness {
        float left, right; // 0 to 1
    };
    Loudness getdistance(Point sound) const; // in map pixels

private:
    void cameToCell() override { moved(); }

    CreatureId selectedId = 0, targetId = 0;
    bool isReturning = false;
    Scope scope;
    Countdown reliveCountdown{scope};
};
