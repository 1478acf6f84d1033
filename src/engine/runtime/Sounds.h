#pragma once

#include "engine/runtime/Client.h"

#include <memory>
#include <string>

// How loud a sound is on each side, 0 to 1.
struct Gains {
    float left = 1, right = 1;
    bool operator==(const Gains&) const = default;
};

// A sound effect that plays, or will play when its file has been read. Changing one that has ended, or never plays, does nothing.
class Q8Sound {
public:
    void setGains(Gains);
    // 1 is the full loudness. Without this call a sound plays at `usualPower`, so that many together aren't too loud.
    void setSoundPowerValue(float);

    static constexpr float usualPower = 0.7f;
    struct Voice {
        Gains gains;
        float power = usualPower;
        int channel = -1; // of the device, while it plays
    };
    std::shared_ptr<Voice> voice = std::make_shared<Voice>();
};

// Effects and music by name: NAME is the file assets/sounds/NAME.ogg or .wav of the asset folder, and a name without a file is
// silent. This class itself is silence, for tests and for machines without a sound device.
class Sounds : public One<Sounds, Lifetime::run> {
public:
    static std::unique_ptr<Sounds> open(); // plays on the sound device
    virtual ~Sounds() = default;

    // `background` is for sounds that a crowd makes all the time, steps for instance: they aren't played while many others are.
    virtual Q8Sound PlayEffectSound(const std::string& /*name*/, Gains = {}, bool /*background*/ = false) { return {}; }
    virtual void prepare(const std::string& /*name*/) {} // reads an effect's file ahead: one that is read too late isn't played
    virtual void PlayBGSound(const std::string& /*name*/) {}  // repeats it, in place of other music
    virtual void setBgSound(bool /*on*/, float /*volume*/) {} // off: ends only the current music
    virtual void changeOutSound() {}                          // ends all that plays, music too
    virtual void removeAllSound() {}                          // also frees the memory of effects
};
