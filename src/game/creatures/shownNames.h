#pragma once

#include "engine/config/BdfManager.h"
#include "engine/display/Markup.h"
#include "engine/runtime/text.h"
#include "game/creatures/enumCreature.h"
#include "game/script/formats.h"

// How names are shown. Requests and comparisons need the name as it was received.

// Mark-up that shows the name without zone tags such as "[12区]". Mark-up inside the name is escaped.
inline std::string shownName(std::string_view received) { return escapeMarkup(getRealName(received)); }

// For an unknown job, the warrior's name.
inline const std::string& jobText(int job) {
    constexpr int warriorText = 2;
    const bool isKnown = job >= enumCreature::JOB_WARRIOR && job <= enumCreature::JOB_TAOIST;
    return text("system", isKnown ? warriorText + job - enumCreature::JOB_WARRIOR : warriorText);
}

// The number of a head's picture, 1 to 6; sex is 1 or 2.
constexpr int headIndex(int job, int sex) { return (job - enumCreature::JOB_WARRIOR) * 2 + sex; }

// The name of the picture of a player's face, in the HUD's atlas.
inline std::string facePicture(int job, bool isFemale) {
    constexpr int jobs = 3;
    return "face_" + toText(isFemale ? job + jobs : job);
}
