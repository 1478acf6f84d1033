#pragma once

#include "engine/runtime/Json.h"

#include <optional>

// What a dialog last got from the server, kept in a file, so that next time it has something to show before the answer comes.
//
//     DialogData saved{DialogName()};
//     if (saved.luaData()) fill(*saved.luaData());         // in the constructor
//     if (saved.keep(data)) fill(data);                    // in the handler
class DialogData {
public:
    explicit DialogData(std::string_view dialogName); // reads the kept file, else the one that the game came with

    const std::optional<Json>& luaData() const { return data; }
    bool keep(const Json&); // false: it is what was there
    void deleteLuaDataFile();

private:
    const std::string file;
    std::optional<Json> data;
};
