#pragma once

#include "engine/runtime/Sounds.h"
#include "game/settings/UserSettings.h"

inline Q8Sound playEffect(const std::string& name, Gains gains = {}, bool background = false) {
    return settinginfo().boEfMusic ? Sounds::getme().PlayEffectSound(name, gains, background) : Q8Sound{};
}
