/*
 * Drives a client and a simulated realm together through fights, on a clock that the tests
 * advance, and checks what the client sends and what the player ends up with. `Hunter` prepares a
 * character on a field and starts the hunt. The tests then alternate taps with `pass` or
 * `passUntil` and read the results from the client's singletons, the realm or the record of sent
 * messages. Where messages are counted, `forget` clears that record just before the tap or wait in
 * question, so that older messages don't count. The tests of `EachJob` run once per job.
 */
#include "app/TestClient.h"
#include "features/combat/server/Arena.h"
#include "features/combat/server/Fighter.h"
#include "features/hero/server/Companions.h"
#include "game/combat/autoplay/AutoPlay.h"
#include "game/combat/skills/QuickSlots.h"
#include "game/combat/skills/Skills.h"
#include "game/combat/state/Gains.h"
#include "game/items/ItemStore.h"
#include "game/login/LoginFlow.h"
#include "game/map/MapView.h"
#include "game/map/gamemap.h"
#include "game/scene/WorldScene.h"
#include "game/settings/UserSettings.h"
#include "server/Visitor.h"

#include <gmock/gmock.h>

namespace combat {

namespace {

// The account's character with this job, on a field with monsters, with automatic fighting switched on.
struct Hunter : TestClient {
    // Jobs are numbered from 1, and the account's roles must be stored in that order: job 3 takes
    // the role two steps after the first and entry 2 of the login screen. Place and hero are set
    // before the role is chosen, so that the login finds them. The tap on 33 comes last, after the
    // listener is in place. It flips automatic fighting, so a second tap ends the hunt.
    explicit Hunter(int job) : TestClient(PROG_SELCHAR, sampleServer), role(*std::next(realm().roles.begin(), job - 1)) {
        role.place = {1002, {46, 27}};
        realm().markPlayed(role);
        giveHero();
        LoginFlow::getme().chooseRole(std::size_t(job - 1));
        passUntil([] { return Session::getme().progress() == PROG_GAME; });
        pass(2s);
        scope.listen(Gains::getme().gained, [this](const Gain& gain) { kills += gain.kind == Gain::experience; });
        tap("control", 33);
    }

    // Without a hero, a dialog would end automatic fighting at level 39.
    void giveHero() {
        // The role's own state is changed, so this must run before the login. A hero who is
        // already there stays as he is; a new one gets the first job of `heroOrder` and the
        // player's level.
        auto& own = role.state<hero::server::Companions>();
        if (own.job != 0) return;
        own.job = hero::heroOrder(role.info.Feature.job).front();
        own.level = role.info.nlevel;
        own.of(own.job).state = hero::server::Companions::active;
    }

    // Keeps a foe from dying in the middle of a measurement. It changes the monsters that are in
    // the world at this moment; one that is added later keeps its usual life.
    void hardenMonsters() {
        for (Inhabitant& each : realm().world.inhabitants())
            if (auto* monster = std::get_if<AvaterInSightCreationDecoder>(&each.looks))
                monster->nNowHp = monster->nMaxHp = 1'000'000;
    }

    // Sets the player's life to 90%, so that he can heal himself, and fills his magic.
    void refresh() {
        // `restore` takes amounts to add, not final values. With 200 of 1000 life it gets 900 -
        // 200 = 700; with 950 it gets -50, which brings the player down to 90% too.
        const auto& [life, mostLife, magic, mostMagic] = MainPlayer::getme().health();
        realm().state<server::Arena>().restore(realm().visitors.front()->self, mostLife * 9 / 10 - life, mostMagic - magic);
    }

    // Refers to the realm's own record, so a change made here is a change on the simulated server.
    SampleRole& role;
    // Counts gains of experience, whatever their source. Tests set it back to 0 to begin a new
    // span.
    int kills = 0;
    // As the last member it is destroyed before `kills`, to which its listener writes.
    Scope scope;
};

// Returns copies in the order of the rows. The tests overwrite row 0 with one skill after another
// and still need the original assignment to walk through.
std::vector<Slot> ringOfSlots() {
    std::vector<Slot> all;
    for (int row = 0; row < QuickSlots::rows; ++row) all.push_back(QuickSlots::getme().at(row));
    return all;
}

using EachJob = testing::TestWithParam<int>;

}

// `std::exchange` reads the count and clears it, so a minute can't profit from an earlier one: a
// hunt that stalls after minute 3 fails in minute 4.
TEST_P(EachJob, GainsExperienceInEveryMinuteOfAHunt) {
    Hunter game{GetParam()};
    ASSERT_EQ(MainPlayer::getme().name(), game.role.info.szName);
    for (int minute = 1; minute <= 10; ++minute) {
        game.pass(1min);
        ASSERT_GT(std::exchange(game.kills, 0), 0) << "in minute " << minute;
    }
    EXPECT_THAT(game.realm().unanswered, testing::IsEmpty());
}

// Tries the skills in the first slot, 25 taps for each, first during the hunt and then with the
// attack button alone. The order of the two rounds matters: `Hunter` starts with the hunt on, and
// the one tap on its button before the second round switches it off.
TEST_P(EachJob, CastsWhateverIsTappedInMidFight) {
    constexpr int taps = 25, huntButton = 33, attackButton = 8, firstSlot = 12;
    Hunter game{GetParam()};
    game.hardenMonsters();
    // Serves as a condition for `passUntil`, so it may tap again at a later check. It leaves the
    // attack button alone while there is a target or automatic fighting is on.
    const auto isFighting = [&] {
        const MainPlayer& player = MainPlayer::getme();
        if (!player.hitTarget() && !AutoPlay::getme().m_boAutoHoot()) game.tap("control", attackButton);
        return player.hitTarget() && player.m_boLock();
    };
    // The tap comes when less than a second of cooldown is left, so it may be too early for the
    // skill and must still lead to a cast within two seconds. The extra wait grows from 50 ms at
    // tap 0 to 530 ms at tap 24, which spreads the taps over different moments of the fight.
    const auto isCast = [&](int skill, int tap) {
        game.passUntil([&] { return Skills::getme().find(skill)->coldTimeLeft() < 1s; });
        game.refresh();
        game.pass(Milliseconds{50 + tap * 20});
        game.passUntil(isFighting);
        game.server.forget();
        game.tap("control", firstSlot);
        game.pass(2s);
        return std::ranges::count(game.server.sent<AvatorMagicEncoder>(), skill, &AvatorMagicEncoder::nMagicId) > 0;
    };
    const std::vector<Slot> slots = ringOfSlots();
    for (const bool hunts : {true, false}) {
        if (!hunts) game.tap("control", huntButton);
        for (const Slot& slot : slots) {
            // Skills with an automatic switch are skipped, but the fire wall is tested whatever
            // `hasAutoSwitch` says about it.
            const bool isSwitch = UserSettings::hasAutoSwitch(slot.id) && slot.id != skillIds::SKILL_FIREWALL;
            if (slot.kind != Slot::skill || isSwitch) continue;
            QuickSlots::getme().set(0, slot);
            int casts = 0;
            for (int tap = 0; tap < taps; ++tap) casts += isCast(slot.id, tap);
            EXPECT_EQ(casts, taps) << "of " << slot.id << (hunts ? " in a hunt" : " by hand");
        }
    }
}

// One finger taps a skill, then the attack button or the wolf. In half of the rounds, another finger moves the joystick.
TEST_P(EachJob, DoesAllThatTwoUnevenThumbsAsk) {
    constexpr int taps = 20, huntButton = 33, attackButton = 8, firstSlot = 12, joystickZone = 275;
    constexpr int missed = 2; // this many rounds may fail, because a foe can step out of reach
    Hunter game{GetParam()};
    game.hardenMonsters();
    game.tap("control", huntButton);
    Random& random = game.realm().world.random;
    // Touches are given in stage coordinates, so the point inside the joystick's panel has to be
    // converted first.
    const Point middle = Q8UIManager::getme().findDialog("control")->get<Q8Panel>(joystickZone).toGlobal({250, 20});
    bool steers = false;
    std::size_t turn = 0;
    // Lets 100 to 600 ms pass. While steering, it first brings the finger back to the middle and
    // then out to the next side, so the direction turns by a quarter with each call. `turn` is
    // raised before its use: the first way is {60, 0}.
    const auto passUnevenly = [&] {
        constexpr Point ways[] = {{0, -60}, {60, 0}, {0, 60}, {-60, 0}};
        if (steers)
            for (const Point way : {Point{}, ways[++turn % 4]}) game.touch(Touch::moved, middle + way);
        game.pass(Milliseconds{random.between(100, 600)});
    };
    // Taps once or twice, with uneven gaps. The last argument of `touch` marks a finger other than
    // the joystick's, so that lifting it doesn't end the steering.
    const auto tapUnevenly = [&](Point at) {
        for (int i = random.between(1, 2); i > 0; --i) {
            for (const auto phase : {Touch::began, Touch::ended}) {
                game.touch(phase, at, 1);
                game.pass(Milliseconds{random.between(20, 80)});
            }
        }
    };
    // The wolf is a valid place only if no control covers it and the scene picks this very wolf
    // there. Otherwise the tap would go to a button or another creature, and the attack button is
    // used instead. The wolf moves, so the place is worked out anew in each round, after the skill
    // was tapped.
    const auto placeToAttack = [&] {
        const BaseCreature* wolf = MainPlayer::getme().selected();
        const Point place = wolf ? MapView::getme().toStage(wolf->drawPoint()) : Point{};
        const bool isInReach = wolf && !game.stage.root.hit(place) && WorldScene::getme().pick(place) == wolf->id();
        return isInReach ? place : placeToTap("control", attackButton);
    };

    for (const Slot& slot : ringOfSlots()) {
        const bool isSwitch = UserSettings::hasAutoSwitch(slot.id) && slot.id != skillIds::SKILL_FIREWALL;
        if (slot.kind != Slot::skill || isSwitch) continue;
        QuickSlots::getme().set(0, slot);
        for (const bool withJoystick : {false, true}) {
            steers = withJoystick;
            if (steers) game.touch(Touch::began, middle);
            int casts = 0, blows = 0;
            for (int tap = 0; tap < taps; ++tap) {
                game.refresh();
                // At least one uneven pause comes before the cooldown is looked at, so the rhythm
                // shifts even for a skill that is ready.
                do passUnevenly();
                while (Skills::getme().find(slot.id)->coldTimeLeft() > 1s);
                game.server.forget();
                tapUnevenly(placeToTap("control", firstSlot));
                tapUnevenly(placeToAttack());
                // The last pause may begin just before the end, so a round's wait can last up to
                // about 2.6 seconds.
                for (const Milliseconds end = game.clock.now() + 2s; game.clock.now() < end;) passUnevenly();
                const auto strikes = game.server.sent<AvatorMagicEncoder>();
                // Rounds are counted here, not messages. A single strike may be the skill itself,
                // so a blow takes at least two strikes. As the smaller count must reach 20 - 2 =
                // 18, casting without attacking fails as well as attacking without casting.
                casts += std::ranges::count(strikes, slot.id, &AvatorMagicEncoder::nMagicId) > 0;
                blows += strikes.size() > 1;
            }
            if (steers) game.touch(Touch::ended, middle);
            EXPECT_GE(std::min(casts, blows), taps - missed)
                << casts << " casts and " << blows << " blows with " << slot.id << (steers ? " under the joystick" : "");
        }
    }
}

// The end of `Range` is exclusive, hence the + 1, without which the last job would be left out.
INSTANTIATE_TEST_SUITE_P(SampleHunt, EachJob, testing::Range<int>(enumCreature::JOB_WARRIOR, enumCreature::JOB_TAOIST + 1));

// Fixes the pace of the charge from both sides: not full after 30 seconds of fighting, full after
// 45, and empty again a second after the tap. The monsters must be hardened, so that the fight
// goes on meanwhile.
TEST(SampleHunt, TheHeroFightsTooAndTheirJointAttackIsChargedAndSpent) {
    constexpr int jointAttackButton = 481;
    Hunter game{enumCreature::JOB_WARRIOR};
    game.hardenMonsters();
    int herosBlows = 0;
    MsgProc::getme().on(game.scope, [&](const AvaterBeatenDecoder& blow) {
        const BaseCreature* attacker = CreatureManager::getme().find(blow.dwAcTmpID);
        herosBlows += attacker && attacker->isHero();
    });
    const auto isCharged = [] { return Skills::getme().find(skillIds::SKILL_JOINTBLOW3)->isCharged(); };
    game.pass(30s);
    EXPECT_GE(herosBlows, 10);
    EXPECT_FALSE(isCharged());
    game.pass(15s);
    EXPECT_TRUE(isCharged());
    game.tap("control", jointAttackButton);
    game.pass(1s);
    EXPECT_FALSE(isCharged());
}

// The experience is won right after `moveTo`, with no time passed in between, so the news reaches
// a client that is still changing maps. Exactly one level change must be heard: neither lost nor
// told twice. The hero is recognised by his master's id and must stand on the town's map.
TEST(SampleHunt, WhoFliesAwayInMidFightHasHisHeroThereAndHearsOfANewLevel) {
    constexpr MapPlace town{1001, {30, 30}};
    Hunter game{enumCreature::JOB_WARRIOR};
    game.hardenMonsters();
    game.pass(10s);
    int levels = 0;
    game.scope.listen(Gains::getme().levelChanged, [&](const LevelChange&) { ++levels; });
    Visitor& hunter = *game.realm().visitors.front();
    hunter.moveTo(town);
    server::winExperience(hunter, server::experienceNeeded(game.role.info.nlevel)); // while the town loads
    game.pass(5s);
    EXPECT_EQ(levels, 1);
    EXPECT_TRUE(std::ranges::any_of(game.realm().world.inhabitants(), [&](const Inhabitant& each) {
        const auto* looks = std::get_if<AvaterInSightCreationDecoder>(&each.looks);
        return looks && looks->feature.dwMasterTmpID == hunter.self.id && each.place.map == town.map;
    }));
}

TEST(SampleHunt, ASilentReLoginInMidFightBuysNothingAndLosesNoSlot) {
    constexpr int smallPotion = 101;
    Hunter game{enumCreature::JOB_WIZZARD};
    const Session& session = Session::getme();
    QuickSlots::getme().set(6, {Slot::item, smallPotion});
    // Waits for a kill and a living target, so that the line is lost in the middle of a fight.
    game.passUntil([&] {
        const BaseCreature* wolf = MainPlayer::getme().hitTarget();
        return game.kills > 0 && wolf && !wolf->isDead();
    });
    const std::vector<Slot> slots = ringOfSlots();
    // The gaps are part of the check: a new login that filled an empty slot would show up in the
    // comparison below.
    ASSERT_EQ(std::ranges::count(slots, Slot{}), 3);
    const int potions = items::ItemStore::getme().getItemCount(smallPotion);

    game.realm().scenario.gone = true;
    game.passUntil([&] { return session.isReconnect; });
    game.role.looks->nNowHp = game.role.looks->nMaxHp / 4; // he will need a potion after the new login
    game.realm().scenario.gone = false;
    game.passUntil([&] { return !session.isReconnect && gamemap::getme().boisready; });
    game.kills = 0;
    // A kill after the login proves that the hunt goes on, and gives the player time to drink
    // before the potions are counted.
    game.passUntil([&] { return game.kills > 0; });

    EXPECT_EQ(ringOfSlots(), slots);
    EXPECT_LT(items::ItemStore::getme().getItemCount(smallPotion), potions);
    EXPECT_THAT(game.requests(), testing::Each(testing::Not(testing::HasSubstr("BuyItem"))));
}

// The hunt is switched off first, so that the fight rests on the attack button alone. In the
// second round the player taps the joystick while the line is gone, and must then leave his old
// foe in peace after the login.
TEST(SampleHunt, AfterASilentReLoginThePlayerFightsOnUnlessHeHadLetGo) {
    constexpr int huntButton = 33, attackButton = 8, joystick = 19;
    Hunter game{enumCreature::JOB_WARRIOR};
    game.tap("control", huntButton);
    for (const bool letsGo : {false, true}) {
        game.tap("control", attackButton);
        game.passUntil([] { return MainPlayer::getme().nState() == enumCreature::STATE_FIGHT; });
        game.realm().scenario.gone = true;
        game.passUntil([] { return Session::getme().isReconnect; });
        // The foe is noted before the joystick is tapped, since letting go may clear the target.
        // The strikes after the login are compared with this id.
        const CreatureId foe = MainPlayer::getme().hitTarget()->id();
        if (letsGo) game.tap("control", joystick);
        game.realm().scenario.gone = false;
        game.passUntil([] { return !Session::getme().isReconnect && gamemap::getme().boisready; });
        game.server.forget();
        game.pass(3s);
        const auto strikes = game.server.sent<AvatorMagicEncoder>();
        EXPECT_EQ(std::ranges::count(strikes, foe, &AvatorMagicEncoder::dwTargetId) > 0, !letsGo);
    }
}

// The client has to ask the realm in all three places, but a destination may follow only in the
// town. 0 stands for no destination, which is right both among monsters and where there are none
// to walk to.
TEST(SampleHunt, OnlyTheTownIsLeftToFindMonsters) {
    constexpr int town = 1001, field = 1002, instanceWithoutMonsters = 4330;
    TestClient game{PROG_GAME, TestClient::sampleServer};
    const std::pair<MapPlace, int> cases[] = {
        {{field, {46, 27}}, 0}, {{instanceWithoutMonsters, {15, 24}}, 0}, {{town, {30, 30}}, field}};
    for (const auto& [place, ledTo] : cases) {
        game.realm().visitors.front()->moveTo(place);
        game.pass(100ms);
        game.passUntil([&] { return gamemap::getme().m_nMapID == place.map && gamemap::getme().boisready; });
        game.pass(3s);
        game.server.forget();
        game.tap("control", 8);
        game.pass(500ms);
        EXPECT_THAT(game.requests(), testing::Contains("GuaJi_ZhaoGuai()")) << place.map;
        const auto& goal = AutoPlay::getme().destination();
        EXPECT_EQ(goal ? goal->map : 0, ledTo) << "from " << place.map;
    }
}

}
