#pragma once

#include "engine/runtime/Json.h"

#include <optional>

// Caches a dialog's last server data in a file, so that the dialog has something to show before the next answer arrives.
//
//     DialogData saved{DialogName()};
//     if (saved.luaData()) fill(*saved.luaData());         // in the constructor
//     if (saved.keep(data)) fill(data);                    // in the handler
class DialogData {
public:
    explicit DialogData(std::string_view dialogName); // reads the cached file, or else the one shipped with the game

    const std::optional<Json>& luaData() const { return data; }
    bool keep(const Json&); // saves the data; false if it is unchanged
    void deleteLuaDataFile();

private:
    const std::string file;
    std::optional<Json> data;
};
