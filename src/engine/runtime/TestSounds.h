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
    bool isActive = true;

    Q8Sound PlayEffectSound(const std::string& name, Gains gains, Priority priority) override {
        if (!isActive) return {};
        priorities[name] = priority;
        effects.emplace_back(name, Q8Sound{}).second.setGains(gains);
        return effects.back().second;
    }
    void PlayBGSound(const std::string& name) override {
        if (isActive) music = name;
    }
    void setBgSound(bool on, float loudness) override { on ? void(volume = loudness) : music.clear(); }
    void changeOutSound() override { effects.clear(), music.clear(); }
    void removeAllSound() override { changeOutSound(); }
    void setActive(bool active) override {
        isActive = active;
        if (!active) changeOutSound();
    }
};
