/*
 * Checks the sound player from the outside, by listening to the mixed output. The fixture writes
 * WAV files of one constant level, and a callback after the mixer keeps the first left and right
 * sample of each block. Sounds playing together add up, so the expected numbers are sums of level
 * times gain times power. Files are read as jobs, which run by hand here: a sound that isn't
 * loaded yet starts no earlier than `jobs.deliver()`, and `hear` must come after that. The last
 * test does without the fixture, because it needs a client without a device.
 */
#include "engine/runtime/Files.h"
#include "engine/runtime/Jobs.h"
#include "engine/runtime/Sounds.h"
#include "engine/runtime/TestClock.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <gmock/gmock.h>

#include <atomic>
#include <cstdlib>
#include <fstream>

using testing::_;
using testing::Gt;
using testing::Pair;

// Each test sound has one constant level, so a single sample shows which sound plays, and how loud.
struct SoundsTest : testing::Test {
    Client client;
    TestClock& clock = static_cast<TestClock&>(client.put<Clock>(std::make_unique<TestClock>()));
    Jobs& jobs = client.put(std::make_unique<Jobs>(Jobs::Mode::byHand));
    std::filesystem::path folder =
        std::filesystem::path{testing::TempDir()} / ("sounds" + std::to_string(SDL_GetPerformanceCounter()));
    // Atomic, because the mixer calls back on SDL's audio thread while the test reads them.
    std::atomic<int> left, right, blocks = 0;

    SoundsTest() {
        client.put(std::make_unique<Files>(folder, folder));
        client.put(Sounds::open());
        // Runs after all channels and the music have been mixed. The samples alternate between
        // left and right, so the first two are one moment on both sides.
        Mix_SetPostMix(
            [](void* test, Uint8* samples, int) {
                auto& ear = *static_cast<SoundsTest*>(test);
                ear.left = reinterpret_cast<Sint16*>(samples)[0];
                ear.right = reinterpret_cast<Sint16*>(samples)[1];
                ++ear.blocks;
            },
            this);
    }
    ~SoundsTest() override {
        // The callback writes to members of this object, so the sounds have to end before these
        // are gone. `client` is declared first and would be destroyed last.
        client.end(Lifetime::run);
        std::filesystem::remove_all(folder);
    }

    // Writes the device's own format, because a conversion would round the levels.
    void write(const std::string& name, Sint16 level, double silence, double seconds) {
        // Two samples for each moment, left and right. One silent second is 88200 zeros, and
        // `resize` then appends the level: 441000 samples for five seconds.
        std::vector<Sint16> samples(2 * std::size_t(silence * 44100));
        samples.resize(samples.size() + 2 * std::size_t(seconds * 44100), level);
        const auto size = Uint32(samples.size() * 2);
        // The header has eleven words, 44 bytes. The length in its second word leaves out the
        // first two words, hence 36 + `size`. 176400 is the bytes per second: 44100 times two
        // sides times two bytes.
        const Uint32 head[] = {0x46464952, 36 + size, 0x45564157, 0x20746d66, 16,  0x00020001,
                               44100,      176400,    0x00100004, 0x61746164, size};
        std::filesystem::create_directories(folder / "assets/sounds");
        std::ofstream file{folder / "assets/sounds" / (name + ".wav"), std::ios::binary};
        file.write(reinterpret_cast<const char*>(head), sizeof head);
        file.write(reinterpret_cast<const char*>(samples.data()), size);
    }

    // The block being mixed at the time of the call may have begun before the test's latest
    // change. The second one to end began after it, so two is the least that gives a reliable
    // answer.
    std::pair<int, int> hear(int after = 2) {
        for (const int until = blocks + after; blocks < until;) SDL_Delay(1);
        return {left, right};
    }
};

TEST_F(SoundsTest, AnEffectIsHeardFromItsSideAndMoves) {
    write("step", 10000, 1, 5);
    Q8Sound step = Sounds::getme().PlayEffectSound("step", {1, 0});
    // Set before the file has been read, so the value must wait in the voice and apply when the
    // effect starts.
    step.setSoundPowerValue(1);
    jobs.deliver();
    EXPECT_THAT(hear(), Pair(10000, 0)); // immediately: the silent second is cut
    step.setGains({0, 0.2f});
    EXPECT_THAT(hear(), Pair(0, 2000));

    Sounds::getme().removeAllSound();
    EXPECT_THAT(hear(), Pair(0, 0));
    // `removeAllSound` has freed the loaded effect, so it must be read again. The new effect may
    // get the channel that `step` had, which is why the old handle is tried next.
    Q8Sound other = Sounds::getme().PlayEffectSound("step");
    jobs.deliver();
    step.setGains({0, 0}); // has no effect, because `step` has ended
    other.setSoundPowerValue(0.2f);
    EXPECT_THAT(hear(), Pair(2000, 2000));
}

TEST_F(SoundsTest, WhatArrivesLateIsNotPlayed) {
    write("hit", 10000, 0, 5);
    Sounds::getme().PlayEffectSound("hit");
    // Longer than an effect may take to arrive: it would no longer fit what the player sees. The
    // loaded file is kept all the same, as the next call shows.
    clock.pass(301ms);
    jobs.deliver();
    EXPECT_THAT(hear(), Pair(0, 0));
    Sounds::getme().PlayEffectSound("hit").setSoundPowerValue(1);
    EXPECT_TRUE(jobs.idle()); // the file has been read already
    EXPECT_THAT(hear(), Pair(10000, 10000));

    Sounds::getme().removeAllSound();
    // `prepare` only loads. However late the file comes, it is kept, and the effect below starts
    // without another `deliver`.
    Sounds::getme().prepare("hit");
    clock.pass(301ms);
    jobs.deliver();
    EXPECT_THAT(hear(), Pair(0, 0));
    Sounds::getme().PlayEffectSound("hit").setSoundPowerValue(1);
    EXPECT_THAT(hear(), Pair(10000, 10000));
}

TEST_F(SoundsTest, InACrowdTheOwnSoundReplacesTheQuietest) {
    write("other", 500, 0, 5);
    write("own", 8000, 0, 5);
    Sounds& sounds = Sounds::getme();
    // With both effects loaded, each `PlayEffectSound` below starts or is refused at once, without
    // a job.
    sounds.prepare("other");
    sounds.prepare("own");
    jobs.deliver();
    const auto playOther = [&](Priority priority) {
        Q8Sound sound = sounds.PlayEffectSound("other", {}, priority);
        sound.setSoundPowerValue(1);
        return sound;
    };
    // `far` is heard at 500 * 0.4 = 200 and `faint` at 500 * 0.2 = 100, so `faint` is the
    // quietest.
    Q8Sound far = playOther(Priority::normal), faint = playOther(Priority::normal);
    far.setGains({0.4f, 0.4f});
    faint.setSoundPowerValue(0.2f);
    // Two sounds play already and only two of these five join them, so the sum is 1300.
    for (int i = 0; i < 5; ++i) playOther(Priority::low);
    EXPECT_THAT(hear(), Pair(200 + 100 + 2 * 500, _)) << "only a few steps at once";
    // Of these 40, 28 find a channel. With `far`, `faint` and the two low ones that makes 32
    // sounds, 30 of them at 500.
    for (int i = 0; i < 40; ++i) playOther(Priority::normal);
    EXPECT_THAT(hear(), Pair(200 + 100 + 30 * 500, _)) << "all channels are taken";
    // The own sound is silent on the left, so the left sum shows just what was lost: the 100 of
    // `faint`. On the right it is added at the usual power, where only "louder" is checked, not a
    // rounded number.
    sounds.PlayEffectSound("own", {0, 1});
    EXPECT_THAT(hear(), Pair(200 + 30 * 500, Gt(200 + 30 * 500)));
    // If the old handle still reached the channel, the own sound would now be heard on the left
    // too.
    faint.setGains({1, 1}); // has no effect, because it has ended
    EXPECT_THAT(hear(), Pair(200 + 30 * 500, Gt(200 + 30 * 500)));
}

TEST_F(SoundsTest, NothingStartsUntilItIsActiveAgain) {
    write("hit", 10000, 0, 5);
    write("music", 4000, 0, 5);
    Sounds& sounds = Sounds::getme();
    const auto playBoth = [&] {
        sounds.PlayEffectSound("hit").setSoundPowerValue(1);
        sounds.PlayBGSound("music");
    };
    playBoth();
    sounds.setActive(false); // while both are being read
    jobs.deliver();
    playBoth();
    sounds.setActive(false);
    jobs.deliver();
    EXPECT_THAT(hear(), Pair(0, 0));
    // Becoming active brings back nothing that was asked for earlier, neither before the pause nor
    // during it.
    sounds.setActive(true);
    EXPECT_THAT(hear(), Pair(0, 0));
    sounds.PlayEffectSound("hit").setSoundPowerValue(1); // without music
    EXPECT_THAT(hear(), Pair(10000, 10000));
    sounds.PlayBGSound("music");
    jobs.deliver();
    // 10000 from the effect and 2000 from the music, which plays at half volume until `setBgSound`
    // changes it.
    EXPECT_THAT(hear(), Pair(12000, 12000));
}

TEST_F(SoundsTest, MusicReplacesMusicAndRepeats) {
    write("first", 8000, 0, 1);
    write("second", 4000, 0, 0.1);
    Sounds& sounds = Sounds::getme();
    sounds.PlayBGSound("first");
    jobs.deliver();
    EXPECT_THAT(hear(), Pair(4000, 4000));
    sounds.PlayBGSound("second");
    jobs.deliver();
    // `second` lasts a tenth of a second. The longer wait gives it time to run out, and without
    // repeating it would leave silence.
    EXPECT_THAT(hear(12), Pair(2000, 2000));
    sounds.setBgSound(true, 1);
    EXPECT_THAT(hear(), Pair(4000, 4000));

    sounds.PlayBGSound("second");
    EXPECT_TRUE(jobs.idle()) << "it runs on";

    // The request still under way must be dropped together with the music that plays, or `first`
    // would start at the `deliver` below.
    sounds.PlayBGSound("first");
    sounds.changeOutSound(); // while it is being read
    jobs.deliver();
    EXPECT_THAT(hear(), Pair(0, 0));
}

TEST_F(SoundsTest, AnUnknownNameIsLookedForOnce) {
    Sounds::getme().PlayEffectSound("nothing");
    jobs.deliver();
    // The failure is remembered for effects and music alike, so neither call starts another job.
    // The handle of a sound that never played can still be used.
    Sounds::getme().PlayEffectSound("nothing").setGains({1, 1});
    Sounds::getme().PlayBGSound("nothing");
    EXPECT_TRUE(jobs.idle());
}

TEST(Sounds, WithoutADeviceTheGameGoesOn) {
    // SDL has no driver of this name, so opening the device fails and `open` has to return an
    // object that plays nothing.
    setenv("SDL_AUDIODRIVER", "none", 1);
    Client client;
    client.put(Sounds::open());
    // Set back at once, because tests that run later in this process need a device again.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Sounds::getme().PlayEffectSound("step").setGains({1, 0});
    Sounds::getme().PlayBGSound("music");
    Sounds::getme().setBgSound(true, 1);
    Sounds::getme().removeAllSound();
}
