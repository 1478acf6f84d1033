#pragma once

#include "engine/runtime/Sounds.h"

#include <map>
#include <utility>
#include <vector>

// Records what would be heard.
class TestSounds final : public Sounds {
public:
    std::vector<std::pair<std::string, Q8Sound>> effects;
    std::map<std::string, Priority> priorities; // of the effects, by name
    std::string music;
    float volume = 0.5f;

    Q8Sound PlayEffectSound(const std::string& name, Gains gains, Priority priority) override {
        priorities[name] = priority;
        effects.emplace_back(name, Q8Sound{}).second.setGains(gains);
        return effects.back().second;
    }
    void PlayBGSound(const std::string& name) override { music = name; }
    void setBgSound(bool on, float loudness) override { on ? void(volume = loudness) : music.clear(); }
    void changeOutSound() override { effects.clear(), music.clear(); }
    void removeAllSound() override { changeOutSound(); }
};
