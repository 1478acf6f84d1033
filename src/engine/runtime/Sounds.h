#pragma once

#include "engine/runtime/Client.h"

#include <memory>
#include <string>

// How loud a sound is on each side, 0 to 1.
struct Gains {
    float left = 1, right = 1;
    bool operator==(const Gains&) const = default;
};

// Controls a sound effect that plays or is still being loaded. After the effect has ended, the calls do nothing.
class Q8Sound {
public:
    void setGains(Gains);
    // From 0 to 1. The default is `usualPower`, so that many sounds together aren't too loud.
    void setSoundPowerValue(float);

    static constexpr float usualPower = 0.7f;
    struct Voice {
        Gains gains;
        float power = usualPower;
        int channel = -1; // the device's channel; -1 while it doesn't play
    };
    std::shared_ptr<Voice> voice = std::make_shared<Voice>();
};

// What an effect does while many others play.
enum class Priority {
    high,   // replaces the quietest one if no channel is free; for the player's own sounds and the interface's
    normal, // starts only if a channel is free
    low     // starts only while a few play; for frequent sounds of others, such as steps
};

// Plays effects and music by name: NAME is the file assets/sounds/NAME.ogg or .wav. This base class plays nothing, for machines
// without a sound device.
class Sounds : public One<Sounds, Lifetime::run> {
public:
    static std::unique_ptr<Sounds> open(); // plays on the sound device, if there is one
    virtual ~Sounds() = default;

    virtual Q8Sound PlayEffectSound(const std::string& /*name*/, Gains = {}, Priority = Priority::high) { return {}; }
    virtual void prepare(const std::string& /*name*/) {}      // loads an effect early, so that it can play without delay
    virtual void PlayBGSound(const std::string& /*name*/) {}  // plays it in a loop, in place of the current music
    virtual void setBgSound(bool /*on*/, float /*volume*/) {} // off: ends the current music, but `PlayBGSound` still works
    virtual void changeOutSound() {}                          // ends all effects and the music
    virtual void removeAllSound() {}                          // does the same, and frees loaded effects
    virtual void setActive(bool) {} // false: ends all effects and the music, and nothing starts until it is true again
};
