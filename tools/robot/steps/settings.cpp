/*
 * Lets a script read one settings field by name; an unknown name throws std::invalid_argument,
 * which waits don't catch, so they fail at once.
 */
#include "Robot.h"
#include "engine/network/names.h"
#include "game/settings/UserSettings.h"

namespace {

std::string settingNow(Words& words) {
    const std::string field = words.word("a field of the settings");
    if (const auto value = wire::GetValue(settinginfo(), field)) return toText(*value);
    throw std::invalid_argument("the settings have no field " + field);
}

const Value settingsValues[]{{"setting", settingNow}};

}
