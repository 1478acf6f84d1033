/*
 * Plays a sound effect while the player's option `boEfMusic` is on, and otherwise returns an empty
 * `Q8Sound`.
 */
#pragma once

#include "engine/runtime/Sounds.h"
#include "game/settings/UserSettings.h"

inline Q8Sound playEffect(const std::string& name, Gains gains = {}, Priority priority = Priority::high) {
    return settinginfo().boEfMusic ? Sounds::getme().PlayEffectSound(name, gains, priority) : Q8Sound{};
}
