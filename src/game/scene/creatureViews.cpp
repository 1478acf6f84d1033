/*
 * Decides how players, monsters and NPCs look on the map: what their figures wear, what their name
 * plates and bars show, and when they are hidden. CreatureView::of() picks the view by the
 * creature's class, and the base class then works through the overridden methods. These read the
 * creature, the user's settings and the current map anew at each call, so a changed setting needs
 * no copy here to be updated. The views hold references to their creature and to the scene's
 * props, and both must outlive them.
 */
#include "engine/config/mydb_gamecfg.h"
#include "engine/runtime/text.h"
#include "game/creatures/Monster.h"
#include "game/creatures/NPC.h"
#include "game/map/gamemap.h"
#include "game/scene/CreatureView.h"
#include "game/settings/UserSettings.h"

using namespace enumCreature;

namespace {

// Players, heroes and monsters in human shape.
class PlayerView final : public CreatureView {
public:
    PlayerView(Player& player, SceneProps& props) : CreatureView(player, props), player(player) {
        // Made once and kept, since fillBars() uses the bar without checking that it exists. To
        // hide it, fillBars() makes it invisible and doesn't delete it.
        setBar(std::make_unique<HealthBar>(player.isPlayer(), healthBarTop(player)));
    }

private:
    void dress() override {
        // An id of 0 or less means that nothing is worn there. The wing setting relies on this: a
        // closed wing becomes id 0 and so takes the wing off.
        const auto lookIfAny = [](FigureLook::Kind kind, int id) { return id > 0 ? FigureLook::of(kind, id) : nullptr; };
        const int wing = settinginfo().boCloseWing ? 0 : player.wingId();
        // The body can't use `lookIfAny`, because dress 0 is a real one, the plain dress for men.
        // Whether the player has been described decides instead.
        figure.wear(CreatureFigure::body, player.isDescribed() ? FigureLook::of(FigureLook::dress, shownDress()) : nullptr, 20);
        figure.wear(CreatureFigure::weapon, lookIfAny(FigureLook::weapon, player.weaponId()), 20);
        figure.wear(CreatureFigure::wing, lookIfAny(FigureLook::wing, wing), player.isFemale() ? 17 : 22);
        if (!player.isMainPlayer()) return;
        figure.fetch(FigureLook::stand, player.dir()); // first, because pictures load in the order of requests
        // Requests every direction ahead, so that the main player can turn or start to run without
        // waiting for pictures. Running comes before standing in the queue.
        for (const FigureLook::Action action : {FigureLook::run, FigureLook::stand})
            for (int direction = 0; direction < FigureLook::drawnDirections; ++direction) figure.fetch(action, direction);
    }

    // A step of a run shows half of the pictures, and the next step the other half.
    CreatureFigure::Pose pose() const override {
        CreatureFigure::Pose pose = CreatureView::pose();
        if (pose.action == FigureLook::fight) pose.action = FigureLook::attack;
        if (pose.action == FigureLook::magic) pose.action = FigureLook::skill;
        // Halves the picture number, rounding up: 0, 1, 2, 3, 4 become 0, 1, 1, 2, 2 while
        // beginRun() is true, and 3, 4, 4, 5, 5 in the other step.
        if (player.nState() == STATE_RUN) pose.picture = (pose.picture + 1) / 2 + (player.beginRun() ? 0 : 3);
        return pose;
    }

    NamePlate::Contents plateContents() override {
        const MainPlayer& me = MainPlayer::getme();
        // The previous colour goes in and the new one is kept, so the result may depend on the
        // last call. That is why the colour is a member and not a local variable.
        colour = nameColourOf(player, me, colour);
        NamePlate::Contents plate{.colour = colour, .at = {0, -112}, .iconOverlap = 18};
        if (!player.isHero() && player.titleId() > 0 && !props.hidePlayerHeadTop && !settinginfo().boBlockplayerTitle)
            plate.icon = headPicture("title_" + toText(player.titleId()));
        // On such a map the plate stays anonymous: name, relation and guild are left empty, and
        // only a title can show.
        if (gamemap::getme().isDVG_Map()) return plate;

        plate.name = player.name();
        plate.relation = headPicture(relationMarkOf(player, me));
        // `hidePlayerGuild` spares the main player's own guild, which is recognised by his name.
        if (!player.isHero() && (!props.hidePlayerGuild || player.name() == me.name())) plate.guild = player.guildName();
        plate.enemyGuild = !player.isMainPlayer() && me.m_EnermyGuildMap.contains(player.guildId());
        return plate;
    }

    void fillBars() override {
        bar->setVisible(showsName());
        bar->setHealth(player.health().m_nHp, player.health().m_nMaxHp);
        bar->setInnerPower(player.nowNG(), player.maxNG());
    }

    bool isShown() const override {
        // The server sends the main player's look a moment after his first map. Until then he would wear the default dress.
        if (player.isMainPlayer()) return player.isDescribed() && !gamemap::getme().isDVG_Map();
        // A blocked hero disappears entirely. Other blocked players still count as shown here, and
        // isBlocked() reports them separately.
        return player.isRevealed() && !(player.isHero() && isBlocked());
    }

    bool isBlocked() const override {
        const stUserSettingsEndecoder& settings = settinginfo();
        if (player.isMainPlayer()) return false;
        if (player.isHero()) return settings.boBlockHero;
        if (player.isMonsterPlayer()) return settings.boBlockMonster;
        // Guild id 0 means no guild. Without the first check, two players without a guild would
        // count as guild mates.
        const bool isGuildMate = player.guildId() != 0 && player.guildId() == MainPlayer::getme().guildId();
        return settings.boBlockOtherplayer || (settings.boBlockguildplayer && isGuildMate);
    }

    // With dresses closed, a woman in any dress gets 100 and a man gets 0. The player's own data
    // stay unchanged, so the real dress returns when dress() runs with the setting off.
    int shownDress() const {
        constexpr int plainForMen = 0, plainForWomen = 100;
        if (!settinginfo().boCloseDress) return player.dress();
        return player.isMale() ? plainForMen : plainForWomen;
    }

    bool hasEffects() const override { return true; }
    bool showsName() const override { return !player.isHero() || isSelected(); }

    const Player& player;
    Colour colour;
};

// Monsters and pets.
class MonsterView final : public CreatureView {
public:
    MonsterView(Monster& monster, SceneProps& props) : CreatureView(monster, props), monster(monster) {}

private:
    void dress() override {
        figure.wear(CreatureFigure::body, monster.dress() > 0 ? FigureLook::of(FigureLook::monster, monster.dress()) : nullptr,
                    20);
        // fillBars() builds the bar again when it is next needed and asks for its height then.
        bar.reset(); // the monster may have become a boss, whose bar is higher
    }

    // A monster that is both boss and elite gets the boss's colour. The plate sits 12 above the
    // bar's top, so it moves up with a higher bar.
    NamePlate::Contents plateContents() override {
        constexpr Colour boss{0xFF0000}, elite{0x1387EA}, common{0xF3F2E4};
        return {.name = monster.name(),
                .colour = monster.isBoss()    ? boss
                          : monster.isElite() ? elite
                                              : common,
                .at = {0, healthBarTop(monster) - 12}};
    }

    void fillBars() override {
        // Unlike a player's bar, this one exists only while the name shows, so the many unhurt
        // monsters carry none.
        if (!showsName()) return bar.reset();
        if (!bar) setBar(std::make_unique<HealthBar>(false, healthBarTop(monster)));
        bar->setHealth(monster.health().m_nHp, monster.health().m_nMaxHp);
    }

    // In the main towns, other players' pets are hidden.
    bool isShown() const override {
        // The order matters. Wild monsters are shown at once, and `boBlockHero` hides all pets,
        // even the main player's own. Another player's pet that has lately fought him stays
        // visible even in the two towns, unless monsters are blocked.
        if (!monster.isPet()) return true;
        if (settinginfo().boBlockHero) return false;
        if (monster.belongsToMainPlayer() || (monster.foughtMainPlayerLately() && !settinginfo().boBlockMonster)) return true;
        const int map = gamemap::getme().m_nMapID;
        return map != gamemap::MAP_TORSK_ID && map != gamemap::MAP_ASHVEL_ID;
    }

    bool isBlocked() const override {
        if (monster.isPet() && settinginfo().boBlockHero) return true;
        // `monster.isBoss()` is true only for the bosses with red names.
        const bool isBoss = mydb_gamecfg::getme().monster(monster.cretTypeId()).isBoss();
        // Applies to pets too, his own included. Bosses are exempt by their configuration, so
        // those without a red name stay unblocked as well.
        return settinginfo().boBlockMonster && !isBoss && !gamemap::getme().isDVG_Map();
    }
    bool keepsBarWhenBlocked() const override { return true; }

    bool showsName() const override {
        const CreatureHealth& health = monster.health();
        // Without a known maximum nothing is shown. A wild monster shows its name once hurt, for
        // example at 80 of 100, but at 100 of 100 only when selected. A pet needs to be selected
        // in either case.
        return health.m_nMaxHp > 0 && (isSelected() || (!monster.isPet() && health.m_nHp != health.m_nMaxHp));
    }

    const Monster& monster;
};

class NpcView final : public CreatureView {
public:
    NpcView(BaseCreature& npc, SceneProps& props) : CreatureView(npc, props) {}

private:
    void dress() override { figure.wear(CreatureFigure::body, FigureLook::of(FigureLook::npc, creature.dress()), 25); }

    NamePlate::Contents plateContents() override {
        // The statue's plate sits at -267 instead of -97. `hidePlayerGuild` also hides an NPC's
        // guild. The icon is named by type, so type 7 asks for "npc7_1".
        return {.name = creature.name(),
                .colour = Colour{0xFFD060},
                .size = 18,
                .at = creature.cretTypeId() == NPC::statueId ? Point{-20, -267} : Point{0, -97},
                .guild = props.hidePlayerGuild ? std::string_view{} : creature.guildName(),
                .icon = headPicture("npc" + toText(creature.cretTypeId()) + "_1")};
    }
};

}

// Whatever is neither a Player nor a Monster gets the NPC's view, so a new class of creature needs
// its own check before the last line. Heroes and monsters in human shape are Player objects and
// get the PlayerView.
std::unique_ptr<CreatureView> CreatureView::of(BaseCreature& creature, SceneProps& props) {
    if (auto* player = dynamic_cast<Player*>(&creature)) return std::make_unique<PlayerView>(*player, props);
    if (auto* monster = dynamic_cast<Monster*>(&creature)) return std::make_unique<MonsterView>(*monster, props);
    return std::make_unique<NpcView>(creature, props);
}
