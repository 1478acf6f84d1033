#pragma once

#include "engine/component/Countdown.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/Watched.h"
#include "game/creatures/Player.h"
#include "game/creatures/roleModels.h"

#include <unordered_map>

struct stBuffInfo {
    int nBuffID = 0, nBuffLevel = 0;
    int nBuffTime = -1; // seconds; -1: it has no end
    Milliseconds nBuffStartTime{};
    int nBuffResidue = 0; // what is left of it: charges, or damage to absorb
    std::string szBuffMsg;
    int nBuffIcon = 0;
};

struct HeroValues {
    Watched<stARpgAbility> ability;
    Watched<int> fightPower;
};

// What a silent re-login resets of the player's own values.
struct PassingState {
    Watched<u32> m_GuildJF;                        // guild points
    int curPetDressId = 0;                         // the look of its pet; 0: it has none
    std::unordered_map<int, stBuffInfo> m_BuffMap; // by buff or skill id
};

// What the server sends only about the player's own character.
struct CharacterState {
    Watched<u32> m_dwMoney, m_dwBindMoney; // the premium currency
    Watched<u32> m_dwGold, m_dwBindGold;
    Watched<u32> m_dwHonorvalue; // honour

    Watched<int> m_nRLevel; // rebirths
    Watched<AvatarBaseAbilityDecoder> baseability;
    Watched<stARpgAbility> ability;
    Watched<int> fightPower;
    Watched<int> m_nPKModel;                // enumCreature::PkModel
    Watched<int> m_btGmType;                // above 0: a game master
    int m_nGroupType = 2;                   // TeamMode: how invitations and applications to a team are answered
    int m_nCreateday = 0, m_nLoginDays = 1; // days since the role was made; days with a login

    Watched<int> currentHeroJob; // 0: no hero
    Watched<int> currentHeroSex, currentHeroLvl, currentHeroRLvl;
    Watched<bool> currentHeroDead;
    Watched<int> currentHeroReliveTime; // seconds, counted down
    bool BoHerolvlchange = false;       // the hero's level has risen, and that has not been shown yet
    bool isJustActiveHero = false;      // the first hero has only just been made
    Watched<int> heroState;             // stHeroState: whether it follows, attacks or defends
    Watched<i64> heroExp;
    Watched<int> heroFightPower; // of the current hero
    std::array<HeroValues, 3> heroes;
    HeroValues* heroOfJob(int job) { return job >= 1 && job <= 3 ? &heroes[std::size_t(job - 1)] : nullptr; }

    std::unordered_map<int, int> m_EnermyGuildMap; // the guilds at war with its own, and their places in that list
};

// The player's own character. It exists from the game server's admission on, and has a place from the first enter-map message on. It is
// state only: PlayerController steers it, and PlayerActions asks the server on its behalf.
class MainPlayer final : public Player, public CharacterState, public Told<PassingState>, public One<MainPlayer, Lifetime::role> {
public:
    MainPlayer();
    void enterMap(const InitGameStageDecoder&);
    void arriveAsTold(const InitGameStageDecoder&); // sets only its name, id, cell, direction, and whether it is dead

    bool isMainPlayer() const override { return true; }
    void enterSight(const Sighting&) override;
    void featureChanged(const CreatureFeature&) override;
    void setLevel(int) override;
    void HealthChange(const CreatureHealth&) override;

    i64 curExp() const { return baseability.get().i64NowExp; }
    void setHeroInfo(const HeroInfoDecoder&);

    // The first three are emitted whenever the server sends the value, even an unchanged one.
    Signal<> lookTold; // job, dress, title, team, guild and rank, VIP level
    Signal<> levelTold, healthTold;
    // Emitted after a silent re-login, when it stands on the map and the server has sent all that it owns. If the player has
    // already taken what a window offers, and only the answer was lost, the window then closes.
    Signal<> returned;
    Signal<> buffsChanged;            // emit it after changing `m_BuffMap`
    Signal<> moved;                   // `cell` has changed
    Signal<bool /*endsWalk*/> jumped; // the server has put it elsewhere on the map
    Signal<> hurt;                    // a blow has landed, and `health` is up to date

    // A step begins at once, without waiting for the server.
    bool m_boLock() const { return !isIdle(); } // an action is running, and no other may begin
    bool CheckWalk_RunDelayTime() const;        // whether enough time has passed since the last step began
    MapCell GetFrontTitle(int direction, int distance = 1) const;
    void beginStep();                                      // one cell ahead
    void noteCast() { began.cast = Clock::getme().now(); } // for a cast that shows no motion

    // One creature is selected, which the HUD shows. It is the target while the player acts on it, and stays selected after that.
    // Automatic fighting may have another target. Each is null while out of sight; a target that comes back alive is the target again,
    // unless it was dropped.
    BaseCreature* selected() const;
    BaseCreature* hitTarget() const;
    bool isSelected(const BaseCreature& creature) const { return selectedId != 0 && creature.id() == selectedId; }
    void setHitTarget(BaseCreature*, bool selects = true);
    void select(BaseCreature*); // null also drops the target
    Signal<> selectionChanged;
    bool m_boAutoBattle = false;               // the target is a foe, and attacked for as long as it is the target
    bool canStrike(const BaseCreature&) const; // false for an NPC, a corpse, itself, its hero and its pets
    CreatureId heroTmpId = 0;                  // 0 unless its hero is in sight

    // Called as creatures come into sight, leave it and die.
    void noteEntered(BaseCreature&);
    void noteLeaving(const BaseCreature&);
    void noteDeath(const BaseCreature&);

    bool MagicTargetIsInRange(const BaseCreature*, int range = 1) const;
    int nowSkillID() const; // what a tap attacks with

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
