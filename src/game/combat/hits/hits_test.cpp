/*
 * Plays server messages against a small battle and checks which numbers are in flight, what they
 * spell, when they vanish and when a notice appears. The fixture places a wolf, a strange player
 * and the player's pet beside him. Time moves only where a test calls `pass`, so messages pushed
 * in a row share one moment.
 */
#include "allocations.h"
#include "game/combat/TestBattle.h"
#include "game/combat/hits/FloatingNumbers.h"
#include "game/combat/hits/records.h"

#include <gmock/gmock.h>

namespace combat {

namespace {

struct Hits : testing::Test, TestBattle {
    static constexpr CreatureId wolf = 2, stranger = 3, pet = 4;
    FloatingNumbers& numbers = FloatingNumbers::getme();

    Hits() {
        see(monster(wolf, start + MapCell{1, 0}));
        see(player(stranger, start + MapCell{2, 0}));
        // The master's id is what makes this monster the player's pet.
        auto own = monster(pet, start + MapCell{3, 0});
        own.feature.common.btCretType = enumCreature::TYPE_PET;
        own.feature.dwMasterTmpID = ownId;
        see(own);
    }
    void poison(CreatureId victim, i8 flags = LifeOrMagicChangeDecoder::showsNumber, int loss = 5) {
        server.push(LifeOrMagicChangeDecoder{victim, 33, 50, 7, 9, flags, loss});
    }
    std::vector<std::string> texts() const {
        std::vector<std::string> all;
        for (const auto& number : numbers.inFlight()) all.push_back(numbers.textOf(number));
        return all;
    }
};

}

TEST_F(Hits, WhoGetsANumber) {
    // No creature attacks in these cases; the loop sends a change of health instead of a hit.
    constexpr CreatureId byPoison = 0;
    const struct {
        CreatureId victim, attacker;
        std::size_t ofTwo, whenOthersAreHidden;
    } cases[] = {
        {ownId, stranger, 2, 2}, {pet, wolf, 2, 2},       {wolf, ownId, 2, 2},   {wolf, pet, 1, 1},
        {wolf, stranger, 1, 0},  {ownId, byPoison, 2, 2}, {pet, byPoison, 1, 1}, {wolf, byPoison, 1, 0},
    };
    for (const bool hidden : {false, true}) {
        UserSettings::getme().change([&](auto& settings) { settings.blockOtherHarm = hidden; });
        for (const auto& c : cases) {
            // The second message comes 60 ms after the first, within the pause of 100 ms, so only
            // the player's own cases count two.
            for (int twice = 0; twice < 2; ++twice) {
                if (c.attacker == byPoison) poison(c.victim);
                else hit(c.victim, c.attacker, 9);
                pass(60ms);
            }
            EXPECT_EQ(numbers.inFlight().size(), hidden ? c.whenOthersAreHidden : c.ofTwo) << &c - cases;
            // Longer than what is left of the 800 ms motion, so the next case starts with an empty
            // list.
            pass(800ms);
        }
    }
}

TEST_F(Hits, EachKindWritesItsValueAndEndsWithItsCreature) {
    // Its negation is positive, so it is spelled like a heal, without a sign.
    hit(ownId, wolf, std::numeric_limits<int>::min());
    // The added damage of 7 becomes a second number, whose strip has no minus.
    hit(wolf, ownId, 250, HEALTH_TYPE_DEFAULT, 7);
    hit(wolf, ownId, 300, HEALTH_TYPE_SUPER_HIT);
    hit(wolf, ownId, 0, HEALTH_TYPE_MISS);
    // No style has kind 99, so this hit adds no number.
    hit(wolf, ownId, 1, 99);
    poison(ownId, LifeOrMagicChangeDecoder::showsNumber, -40);
    // The flag 1 lacks the bit of `showsNumber`: no number appears, but the health must still
    // change.
    poison(stranger, 1);
    EXPECT_THAT(texts(), testing::ElementsAre("2147483648", "-250", "7", "300", "", "40"));
    EXPECT_EQ(creatures().find(stranger)->health(), (CreatureHealth{33, 50, 7, 9}));
    server.push(AvaterInSightDecreationDecoder{.dwTmpId = wolf});
    EXPECT_THAT(texts(), testing::ElementsAre("2147483648", "40"));
}

TEST_F(Hits, AllocateNothingOnceWarm) {
    FrameWriter writer;
    const auto frame = writer.frame(AvaterBeatenDecoder{wolf, ownId, 1234, HEALTH_TYPE_SUPER_HIT, 40, 50});
    const Bytes message{frame.begin(), frame.end()};
    // The first round may allocate for the pictures and the list. The second must reuse both.
    for (const bool warm : {false, true}) {
        socket.arrive(message);
        const std::size_t allocations = allocationsOf([&] { server.pump(); });
        EXPECT_EQ(numbers.inFlight().size(), 1u);
        EXPECT_TRUE(!warm || allocations == 0) << allocations;
        // A critical number lasts 700 ms, so it is gone before the next round counts.
        pass(1s);
    }
}

TEST_F(Hits, OnlyAKnownSkillsLackOfMagicIsTold) {
    // The case that shows a notice comes last, so its notice can't disturb the cases that expect
    // none.
    for (const auto& [skill, code, told] : {std::tuple{2002, 1, false}, {7777, 2, false}, {2002, 2, true}}) {
        server.push(AvatorMagicDecoder{.dwTempId = ownId, .nMagicId = skill, .btErrorCode = i8(code)});
        EXPECT_EQ(!shownNotice().empty(), told);
    }
}

}
