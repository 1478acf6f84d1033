/*
 * Runs the whole scene with a simulated clock and server and checks what a player would see and
 * hear. The tests send records or call creatures directly, let frames pass, and then search the
 * tree of display objects for names, figures and bars, or count quads, objects and sounds. Two
 * tests compare the screen with a stored picture. `settle` waits for requested pictures, while
 * `frame` and `pass` just move time on, so the choice between them decides whether a test sees a
 * loading state.
 */
#include "allocations.h"
#include "engine/display/TestPicture.h"
#include "game/creatures/WorldFacts.h"
#include "game/scene/TestScene.h"

#include <gmock/gmock.h>

using namespace enumCreature;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

// The visible objects of type T among an object and all its descendants, in the order of drawing.
template <class T> std::vector<const T*> shown(const DisplayObject& object) {
    std::vector<const T*> all;
    // A hidden container hides its descendants too, whatever their own flags say.
    if (!object.visible()) return all;
    if (const auto* one = dynamic_cast<const T*>(&object)) all.push_back(one);
    if (const auto* container = dynamic_cast<const Container*>(&object))
        for (const DisplayObject* child : container->children()) std::ranges::copy(shown<T>(*child), std::back_inserter(all));
    return all;
}

std::vector<std::string> textsIn(const DisplayObject& layer) {
    std::vector<std::string> texts;
    // A field can stay in place with an empty text, and that doesn't count as something written.
    for (const TextField* field : shown<TextField>(layer))
        if (!field->text().empty()) texts.push_back(field->text());
    return texts;
}

struct Scene : TestScene, testing::Test {
    // Dresses from 100 on make the player female. `armed` gives both weapon 1 and wing 1, so
    // without it both are missing.
    static PlayerIntoViewDecoder dressed(CreatureId id, MapCell cell, std::string name, int dress, int dir, bool armed = true) {
        auto record = player(id, cell, std::move(name));
        record.feature.common.Feature = {
            .sex = i8(dress < 100 ? SEX_MALE : SEX_FEMALE), .job = 1, .weapon = armed, .dress = u32(dress)};
        record.feature.common.dwWingId = armed;
        record.btDir = i8(dir);
        record.nMaxNG = 100;
        record.nNowNG = 40;
        return record;
    }
    static MapView& map() { return MapView::getme(); }
    static std::vector<std::string> names() { return textsIn(map().BaseCreatureName); }
    // Gets the container through the first picture in the layer, so at least one living creature
    // must be shown.
    static const Container& livingRows() { return *map().m_CretatureLayer.children().at(0)->parent(); }
    // A picture is recognised by its position alone. The creatures need different draw points, and
    // after a move a frame must pass before the picture is found at the new place.
    static const Container& pictureOf(const BaseCreature& creature) {
        for (const DepthRows* rows : {&map().m_CretatureLayer, &map().m_DeadCretatureLayer})
            for (const DisplayObject* member : rows->children())
                if (member->position() == creature.drawPoint()) return static_cast<const Container&>(*member);
        throw std::runtime_error("it has no picture");
    }
    static Rect bodyOf(const BaseCreature& creature) { return shown<CreatureFigure>(pictureOf(creature)).at(0)->bounds(); }
};

TEST_F(Scene, ShowsATownFullOfLife) {
    constexpr Milliseconds begin = 2h; // a fixed time, so that animations don't depend on how long loading takes
    clock.pass(begin - clock.now());
    WorldFacts::getme().setGuildName(5, "青云门");
    WorldFacts::getme().setGuildName(6, "血煞盟");
    // Makes guild 6 hostile, so the foe's guild line gets the enemy mark.
    me().m_EnermyGuildMap[6] = 1;
    auto hero = dressed(ownId, start, "逍遥剑客", 1, 4);
    hero.feature.dwClanId = 5;
    hero.feature.common.nTitleId = 3;
    server.push(hero);
    auto sister = dressed(2, start + MapCell{-2, -1}, "小师妹", 100, 1);
    sister.feature.dwClanId = 5;
    sister.feature.common.n_bo_AllFeature = stCretFeature::STATE_Mofadun;
    see(sister);
    auto foe = dressed(3, start + MapCell{3, 0}, "冷月无声", 101, 5); // behind the lantern
    foe.feature.dwClanId = 6;
    foe.feature.btNameColor = 3;
    foe.nNowHp = 40;
    see(foe);
    // Bare dress 0 without weapon and wing, and `lifestate` 1 makes him lie among the dead.
    auto fallen = dressed(4, start + MapCell{2, 3}, "路人", 0, 6, false);
    fallen.lifestate = 1;
    see(fallen);
    see(npc(10, start + MapCell{2, -3}));
    auto wolf = monster(20, start + MapCell{-2, 3}, 1);
    wolf.btDir = 6;
    wolf.feature.dwCretTypeId = 9; // a kind of monster that never talks
    me().setHitTarget(&see(wolf));

    const TestPicture screen;
    settle();
    // However much of the two seconds `settle` has used, the picture is taken at the same moment
    // of the animations.
    clock.pass(begin + 2s - clock.now());
    frame();
    EXPECT_EQ(screen.differenceFrom("creatures", {420, 10, 600, 660}), "");
}

TEST_F(Scene, ShowsThePlayerHalfBehindARoof) {
    const MapCell behindRoof{47, 54};
    enter(TestMap::town, behindRoof);
    server.push(dressed(ownId, behindRoof, "逍遥剑客", 1, 4));
    see(dressed(2, {49, 51}, "小师妹", 100, 5));

    const TestPicture screen;
    settle();
    // Restarts both animations, so that the screen doesn't depend on how long loading took.
    for (BaseCreature* creature : {creatures().find(ownId), creatures().find(2)}) creature->OnLifeState({});
    settle();
    EXPECT_EQ(screen.differenceFrom("roof", {560, 70, 400, 460}), "");
}

TEST_F(Scene, AFrameOfStandingAndWalkingAllocatesNothing) {
    BaseCreature& walker = see(dressed(2, start + MapCell{0, -2}, "路人", 1, 2));
    see(npc(10, start + MapCell{2, -3}));
    auto silent = monster(20, start + MapCell{-2, 3}, 2);
    // The kind that doesn't talk, since a speech bubble could allocate at a random moment.
    silent.feature.dwCretTypeId = 9;
    me().setHitTarget(&see(silent));
    me().changeAppearanceStatus(stCretFeature::STATE_Mofadun);
    const auto step = [&](int columns, int dir) {
        walker.pushDelayMsg(move(2, walker.cell() + MapCell{columns, 0}, dir));
        settle();
    };
    // A step each way loads the walking pictures for directions 2 and 6 and lets buffers grow to
    // their size. The step that is measured repeats the first one, so nothing new should be
    // needed.
    for (const auto& [columns, dir] : {std::pair{1, 2}, {-1, 6}}) step(columns, dir), pass(1s);
    step(1, 2);
    EXPECT_EQ(allocationsOf([&] { pass(200ms); }), 0u);
    // Shows that the 200ms counted above lay within the step and not after it.
    EXPECT_TRUE(walker.isMoving());
}

TEST_F(Scene, ABodyKeepsItsPictureUntilTheNextHasCome) {
    BaseCreature& wolf = see(monster(20, start + MapCell{2, -2}));
    settle();
    const Rect fromTheFront = bodyOf(wolf);
    wolf.setDir(2);
    pass(frameTime);
    // The turn needs pictures that are still loading. Without this check the next line could pass
    // for the wrong reason.
    ASSERT_TRUE(AssetManager::getme().busy());
    EXPECT_EQ(bodyOf(wolf).width, fromTheFront.width);
    settle();
    const Rect east = bodyOf(wolf);
    // The side view is much wider than the front view, so the width tells which of the two is
    // shown.
    EXPECT_GT(east.width, 2 * fromTheFront.width);

    wolf.setDir(6);
    frame();
    // Direction 6 is direction 2 mirrored, so one frame is enough and nothing is loaded. If the
    // east view spans -20 to 50, the west view begins at -50.
    EXPECT_EQ(bodyOf(wolf).x, -east.right());
}

TEST_F(Scene, TheMainPlayerRunsOffAtOnceAndStaysStillOnTheScreen) {
    const Point place = onStage(me());
    for (int dir : {0, 1, 2, 7}) {
        const Rect before = bodyOf(me());
        controller().joystick(dir);
        // Released before a frame has passed, and the motion must still begin in the very next
        // one.
        controller().joystickReleased();
        frame();
        EXPECT_NE(bodyOf(me()), before) << dir;
        for (int frames = 0; me().isMoving(); ++frames) {
            // Ends the test with a failure if the move doesn't stop.
            ASSERT_LT(frames, 100);
            pass(17ms);
            const Point now = pictureOf(me()).toGlobal({});
            // Figure and camera must move by the same amount in the same frame. The small
            // tolerance is for rounding.
            ASSERT_LT(std::hypot(now.x - place.x, now.y - place.y), 0.01f);
        }
    }
}

TEST_F(Scene, WeaponAndWingShowWithoutATurn) {
    see(dressed(2, start + MapCell{2, -2}, "路人", 0, 4, false));
    settle();
    const std::size_t unarmed = stage.quadsDrawn();
    // The same id, cell and direction as before, so the equipment is the sole difference. The two
    // additional quads are the weapon and the wing.
    see(dressed(2, start + MapCell{2, -2}, "路人", 0, 4));
    settle();
    EXPECT_EQ(stage.quadsDrawn(), unarmed + 2);
}

TEST_F(Scene, ACreatureIsFiledAnewWhereverItIsPutAndLeavesNothingBehind) {
    // Taken before the other player comes, to find out at the end whether a view has left objects
    // behind.
    const int objects = stage.getAllChildCount();
    BaseCreature& other = see(player(2, start + MapCell{0, -2}));
    settle();
    EXPECT_EQ(map().m_CretatureLayer.children().front(), &pictureOf(other));
    // A second record for the same id moves the creature from above the main player to below him,
    // so its picture goes from the first place in the drawing order to the last.
    see(player(2, start + MapCell{0, 2}));
    frame();
    EXPECT_EQ(map().m_CretatureLayer.children().back(), &pictureOf(other));
    other.OnLifeState({.curLifeState = 1});
    // Selects the dead player too, so that the mark of a target must also be gone after the
    // removal.
    me().setHitTarget(&other);
    frame();
    EXPECT_THAT(map().m_DeadCretatureLayer.children(), ElementsAre(&pictureOf(other)));
    server.push(AvaterInSightDecreationDecoder{.dwTmpId = 2});
    EXPECT_EQ(stage.getAllChildCount(), objects);
}

TEST_F(Scene, OnANewMapOthersShowFromTheServersWordOn) {
    see(player(2, start + MapCell{0, -2}, "旧"));
    server.push(TestMap::record(TestMap::field, start));
    TestMap::finishLoading(*this);
    see(player(3, start + MapCell{1, 1}, "新"));
    settle();
    // Just the main player's picture: the new creature is known, but the server hasn't yet said
    // that the stage is ready.
    EXPECT_EQ(map().m_CretatureLayer.children().size(), 1u);
    server.push(AvaterStageReadyEncoder{});
    frame();
    // The creature that came early is caught up on, and the one from the former map is gone.
    EXPECT_THAT(names(), ElementsAre("新"));
}

TEST_F(Scene, MonstersAndHeroesAreNamedOnlyWhenItMatters) {
    const struct {
        Type type;
        int hp, maxHp;
        bool named, namedWhenSelected;
    } cases[] = {{TYPE_MONSTER, 50, 50, false, true}, {TYPE_MONSTER, 49, 50, true, true},
                 {TYPE_MONSTER, 0, 0, false, false},  {TYPE_PET, 49, 50, false, true},
                 {TYPE_HERO, 49, 50, false, true},    {TYPE_MONSTERPLAYER, 50, 50, true, true}};
    for (const auto& c : cases) {
        // The same id in all the cases, so each record changes the creature that the case before
        // has left.
        auto record = monster(20, start + MapCell{2, -2});
        record.feature.common.btCretType = i8(c.type);
        record.feature.dwMasterTmpID = ownId;
        record.nNowHp = c.hp;
        record.nMaxHp = c.maxHp;
        BaseCreature& creature = see(record);
        // The last pass checks that giving up the selection takes everything back.
        for (const bool selected : {false, true, false}) {
            me().select(selected ? &creature : nullptr);
            frame();
            const bool named = selected ? c.namedWhenSelected : c.named;
            // The 1 stands for the main player's own name.
            EXPECT_EQ(names().size(), 1u + named) << c.type << ' ' << c.hp << ' ' << selected;
            EXPECT_EQ(shown<HealthBar>(pictureOf(creature)).size(), named);
            EXPECT_EQ(shown<PictureLoop>(pictureOf(creature)).size(), selected);
        }
    }
}

TEST_F(Scene, NamesTakeTheColourOfCampAndCrime) {
    constexpr u32 white = 0xFFFFFF, green = 0x33FF00, yellow = 0xFFCC00, red = 0xFF0000, blue = 0x00CCFF;
    const struct {
        // The order matters for the last case: camp 5 has no colours of its own, so the main
        // player keeps the red of the case before, while the other one turns white in spite of
        // state 3. Camps 85 and 90 lie in one range but are enemies.
        int myCamp, camp, pkState;
        u32 colour, mine;
    } cases[] = {{0, 0, 0, white, green},   {0, 0, 2, yellow, green}, {1, 1, 3, blue, blue},  {1, 2, 0, red, blue},
                 {85, 85, 0, green, green}, {85, 90, 0, red, green},  {11, 10, 0, blue, red}, {5, 5, 3, white, red}};
    for (const auto& c : cases) {
        auto other = player(2, start + MapCell{2, -2}), self = player(ownId, start, "我");
        other.feature.common.btBattleCamp = i8(c.camp);
        other.feature.btNameColor = i8(c.pkState);
        see(other);
        // Draws the other player before the main player's camp changes, so the change must
        // recolour names that are already there.
        frame();
        self.feature.common.btBattleCamp = i8(c.myCamp);
        server.push(self);
        frame();
        const auto labels = shown<TextField>(map().BaseCreatureName);
        // The main player's plate is the foremost one, so his label comes after the other's.
        EXPECT_EQ(labels.at(0)->format().colour.rgb, c.colour) << c.myCamp << ' ' << c.camp;
        EXPECT_EQ(labels.at(1)->format().colour.rgb, c.mine) << c.myCamp;
    }
}

TEST_F(Scene, GuildNamesFollowTheRoyalCityAndTheMapsRule) {
    for (const int guild : {5, 6}) {
        // The main player gets guild 5 and the stranger guild 6. The stranger's name has a prefix
        // in brackets, which must not be shown.
        auto record = player(guild == 5 ? ownId : 2, start + MapCell{guild - 5, 0}, guild == 5 ? "我" : "[12区]他");
        record.feature.dwClanId = guild;
        see(record);
        WorldFacts::getme().setGuildName(guild, toText(guild));
    }
    // The statue's name has two parts. The second is treated as a guild, so the map's rule hides
    // it further down.
    auto statue = npc(30, start + MapCell{2, -3}, 1, "[12区]城主,[12区]青龙");
    statue.feature.dwCretTypeId = 7002;
    see(statue);
    // The city goes from guild 5 to guild 6, so the owner's prefix must leave the first name and
    // appear at the second.
    for (const char* owner : {"5", "6"}) server.script(std::string{"guildowner`"} + owner), frame();
    EXPECT_THAT(names(), UnorderedElementsAre("我", "5", "他", "(Halvard)6", "城主", "青龙"));
    WorldScene::getme().hidePlayerGuild(true);
    frame();
    // The main player's guild 5 is exempt from the rule and stays.
    EXPECT_THAT(names(), UnorderedElementsAre("我", "5", "他", "城主"));
}

TEST_F(Scene, ADeadBossAndTheTreasureCountDown) {
    auto boss = monster(20, start + MapCell{2, -2}, 2, "石魔");
    boss.lifestate = 1;
    boss.feature.dwRefreshTime = 125;
    see(boss);
    WorldScene::getme().carryTreasure(ownId, 125);
    // 125 - 2.1 leaves 122.9 seconds. Both countdowns show 2:03, so they round up.
    pass(2100ms);
    EXPECT_THAT(names(), UnorderedElementsAre("我", "石魔", "00:02:03后重生"));
    EXPECT_THAT(textsIn(pictureOf(me())), ElementsAre("2:03"));
    // Now 125.1 seconds have passed, and the boss's line is gone without a word from the server.
    pass(123s);
    WorldScene::getme().carryTreasure(0, 0);
    EXPECT_THAT(names(), UnorderedElementsAre("我", "石魔"));
    EXPECT_THAT(textsIn(pictureOf(me())), IsEmpty());
}

TEST_F(Scene, OfOneKindOfMonsterOneTalksAtATimeAndOneThatLeavesGivesWay) {
    for (CreatureId id = 20; id < 24; ++id) see(monster(id, start + MapCell{int(id) - 22, -2}));
    for (int left = 4; left > 0; --left) {
        // Who talks and when is left to chance, so the test waits up to about a minute.
        for (int ticks = 0; textsIn(livingRows()).empty(); pass(100ms)) ASSERT_LT(++ticks, 600);
        pass(4s);
        // The others have had four more seconds to begin, and still there is one bubble.
        ASSERT_EQ(textsIn(livingRows()).size(), 1u);
        const auto all = creatures().NowProcessCreature();
        const auto talker = std::ranges::find_if(all, [](const BaseCreature* c) { return !textsIn(pictureOf(*c)).empty(); });
        // The one who talks is taken away in the middle of it. If his turn weren't given back, the
        // next round would wait in vain.
        creatures().onGetRemoveCreatureMsg((*talker)->id());
    }
}

TEST_F(Scene, TheOwnHeroTellsOnceOfEachLevelButItsFirst) {
    auto hero = monster(20, start + MapCell{2, -2}, 0);
    // A hero whose master is the main player, made from a monster's record.
    hero.feature.common.btCretType = TYPE_HERO;
    hero.feature.dwMasterTmpID = ownId;
    see(hero);
    settle();
    // The first level that is heard of is just noted, the rise to 31 is told, and 31 once more is
    // no news.
    for (const auto& [level, bubbles] : {std::pair<u16, std::size_t>{30, 0}, {31, 1}, {31, 0}}) {
        server.push(HeroInfoDecoder{.btHeroJob = JOB_WARRIOR, .wHeroLvl = level});
        pass(200ms);
        EXPECT_EQ(textsIn(livingRows()).size(), bubbles) << level;
        // Long enough for the bubble to go, so that it isn't counted in the next round.
        pass(5s);
    }
}

TEST_F(Scene, ACastsLightEndsByItsOwnClockAndAShieldWithItsStatus) {
    const std::size_t bare = stage.quadsDrawn();
    me().strike(STATE_MAGIC, 2002);
    settle();
    EXPECT_EQ(stage.quadsDrawn(), bare + 1);
    // The light goes out although no further message arrives.
    pass(720ms);
    EXPECT_EQ(stage.quadsDrawn(), bare);

    // The second status has one more bit, but the shield's bit stays set. There must still be one
    // shield, neither doubled nor lost.
    for (const u32 more : {0, 2}) me().changeAppearanceStatus(stCretFeature::STATE_Mofadun | more), settle();
    pass(2s);
    EXPECT_EQ(stage.quadsDrawn(), bare + 1);
    me().changeAppearanceStatus(0);
    frame();
    EXPECT_EQ(stage.quadsDrawn(), bare);
}

TEST_F(Scene, ADeathIsHeardFromItsSideButNotOfACorpseThatComesIntoSight) {
    auto record = monster(20, start + MapCell{4, 0});
    record.feature.dwMonsterAudioId = 7;
    BaseCreature& wolf = see(record);
    // The record is used again for a second monster that is dead from the start.
    record.dwTmpId = 21;
    record.lifestate = 1;
    see(record);
    // Cleared before the first frame, so a sound of the corpse would be counted below.
    sounds.effects.clear();
    frame();
    wolf.OnLifeState({.curLifeState = 1});
    frame();
    // A death has no element of chance, unlike the cries of a fight, so the number is certain.
    ASSERT_EQ(sounds.effects.size(), 1u);
    const auto& [name, sound] = sounds.effects[0];
    EXPECT_EQ(name, "sound_obj_7_die");
    // The wolf stands four cells to the right of the main player.
    EXPECT_LT(sound.voice->gains.left, sound.voice->gains.right);

    UserSettings::getme().change([](auto& settings) { settings.boEfMusic = false; });
    // Brought to life first, so that dying is a new motion. With effects switched off it adds no
    // sound.
    for (const i8 state : {i8{0}, i8{1}}) {
        wolf.OnLifeState({.curLifeState = state});
        frame();
    }
    EXPECT_EQ(sounds.effects.size(), 1u);
}

TEST_F(Scene, TheMainPlayersSoundsComeBeforeOthers) {
    auto record = player(5, start + MapCell{1, 0});
    // The sex shows in the name of the step sound: 2 for her, 1 for the main player.
    record.feature.common.Feature.sex = SEX_FEMALE;
    const struct {
        BaseCreature& who;
        std::string step;
        Priority steps, blows;
    } cases[]{{see(record), "sound_obj_2_walk", Priority::low, Priority::normal},
              {me(), "sound_obj_1_walk", Priority::high, Priority::high}};
    for (const auto& [who, step, steps, blows] : cases) {
        SCOPED_TRACE(step);
        for (int i = 0; i < 2; ++i) {
            who.OnMove(move(who.id(), who.cell() + MapCell{0, 1}, 4, MoveType::run));
            pass(1s);
        }
        // Steps are background sounds and therefore low for others, but high for the main player.
        EXPECT_EQ(sounds.priorities.at(step), steps);
        who.strike(STATE_FIGHT, 1000);
        pass(2 * frameTime);
        // Both blows have the same sound name, so the second round reads what the main player's
        // blow has just written.
        EXPECT_EQ(sounds.priorities.at("sound_fight_1000"), blows);
    }
}

TEST_F(Scene, EachSettingHidesItsOwnKindAndBringsItBack) {
    using Settings = UserSettings::Record;
    const auto human = [&](CreatureId id, auto type, int guild = 0) {
        auto record = dressed(id, start + MapCell{int(id) - 1, 0}, "人" + std::to_string(id), 1, 4);
        record.feature.common.btCretType = type;
        record.feature.dwClanId = guild;
        return record;
    };
    server.push(human(ownId, TYPE_PLAYER, 5));
    auto pet = monster(6, start + MapCell{-1, 0});
    pet.feature.common.btCretType = TYPE_PET;
    pet.feature.dwMasterTmpID = ownId;
    // Differs from the pet in id, cell and kind. The kind alone decides that the monster setting
    // leaves it visible.
    auto tamedBoss = pet;
    tamedBoss.dwTmpId = 8;
    tamedBoss.location = at(start + MapCell{-3, 0});
    tamedBoss.feature.dwCretTypeId = 2;
    // In the order of the ids, as the lists of hidden ones are compared in that order.
    const std::vector<const BaseCreature*> all{&me(),
                                               &see(human(2, TYPE_PLAYER)),
                                               &see(human(3, TYPE_PLAYER, 5)),
                                               &see(human(4, TYPE_HERO)),
                                               &see(human(5, TYPE_MONSTERPLAYER)),
                                               &see(pet),
                                               &see(monster(7, start + MapCell{-2, 0})),
                                               &see(tamedBoss)};
    const auto withoutBody = [&] {
        settle();
        std::vector<CreatureId> ids;
        for (const BaseCreature* creature : all) {
            const auto figures = shown<CreatureFigure>(pictureOf(*creature));
            // A hidden body may have no figure at all or one without any extent.
            if (figures.empty() || figures[0]->bounds().empty()) ids.push_back(creature->id());
        }
        return ids;
    };
    // Pets 6 and 8 go with the heroes. The ordinary pet 6 also goes with the monsters, but the
    // tamed boss 8 doesn't. Player 3 shares guild 5 with the main player, so two settings hide
    // him.
    const std::pair<Settings, std::vector<CreatureId>> cases[] = {{{}, {}},
                                                                  {{.boBlockOtherplayer = true}, {2, 3}},
                                                                  {{.boBlockHero = true}, {4, 6, 8}},
                                                                  {{.boBlockMonster = true}, {5, 6, 7}},
                                                                  {{.boBlockguildplayer = true}, {3}}};
    for (const auto& [wanted, hidden] : cases) {
        // Replaces the whole record, which switches off the setting of the case before.
        UserSettings::getme().change([&](Settings& settings) { settings = wanted; });
        EXPECT_EQ(withoutBody(), hidden);
        // Hiding a body leaves the name in place.
        EXPECT_THAT(names(), testing::IsSupersetOf({"人2", "人3", "人5"}));
    }
    server.push(human(ownId, TYPE_PLAYER, 0)); // leaves the guild
    // The guild setting of the last case is still on, but player 3 is no longer in the same guild,
    // so his body comes back.
    EXPECT_THAT(withoutBody(), IsEmpty());
}

TEST_F(Scene, WingsTitlesAndDressesCanBeSwitchedOff) {
    auto own = dressed(ownId, start, "我", 1, 4, false);
    // Unarmed and yet with a wing, so that the wing is a quad of its own to count.
    own.feature.common.dwWingId = 1;
    own.feature.common.nTitleId = 3;
    server.push(own);
    const auto switchOn = [&](std::string_view field) {
        UserSettings::getme().setMarker(field);
        settle();
        return stage.quadsDrawn();
    };
    // Has no influence on looks, so it gives the number to compare with.
    const std::size_t all = switchOn("boEfMusic");
    EXPECT_EQ(switchOn("boCloseWing"), all - 1);
    // The wing is still switched off, so wing and title are both missing.
    EXPECT_EQ(switchOn("boBlockplayerTitle"), all - 2);
    // Makes sure that dress 100 hasn't been loaded yet, as its presence is the proof below.
    EXPECT_FALSE(AssetManager::getme().getTextureInAtlas("hum_100_stand_4", "stand_40001"));
    server.push(dressed(ownId, start, "我", 101, 4));
    switchOn("boCloseDress");
    // With dresses switched off, a woman in dress 101 is drawn in dress 100.
    EXPECT_TRUE(AssetManager::getme().getTextureInAtlas("hum_100_stand_4", "stand_40001"));
}

}
