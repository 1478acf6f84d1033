#pragma once

#include "engine/runtime/Client.h"

#include <set>
#include <string>

// The pictures that a screen has looked for and not found. Only tools/screencheck creates this object.
struct MissedPictures : One<MissedPictures, Lifetime::run> {
    // A later success removes the name, because a control searches again when it gets more atlases.
    static void note(std::string_view picture, bool found) {
        MissedPictures* missed = live();
        if (!missed || picture.empty()) return;
        if (found) missed->names.erase(std::string{picture});
        else missed->names.emplace(picture);
    }

    std::set<std::string> names;
};
