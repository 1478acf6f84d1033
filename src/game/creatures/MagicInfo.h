#pragma once

#include "engine/config/ConfigTable.h"
#include "engine/runtime/Client.h"

// An element "id_2004" of a section of the effect file.
struct MagicInfoRow : ConfigRow {
    bool dir = flag("dir"); // it has pictures for each direction
    bool additive = cell("blend") == "add" || cell("blend") == "screen";

protected:
    int magicId() const { return leadingInt(replaceAll(cell(TableCells::elementName), "id_", "")); } // 0 for "id_default"
};

// What plays around a creature as its attack or its cast begins.
struct stMagicStartInfo : MagicInfoRow {
    static constexpr int usualFrames = 6, usualInterval = 90;
    int id = magicId();
    int frame = number("frame", usualFrames), interval = number("interval", usualInterval); // 0: the default row's
    int empty = number("empty");                                                            // leading frames without a picture
    bool atlow = flag("atlow");                                                             // below the body
    bool nofile = flag("nofile"); // it has no pictures, only a sound and a timing
    int soundid = number("soundid");
    int offsetx = number("offsetx"), offsety = number("offsety");
};

// What plays on a creature for as long as a buff lasts.
struct stMagicLastInfo : MagicInfoRow {
    int id = magicId();
    int frame = number("frame"), interval = number("interval");
    bool nobeaten = flag("nobeaten"); // no other pictures while the creature is hit
    bool once = flag("once");
};

// The effects that creatures carry, by magic id.
class MagicInfo : public One<MagicInfo, Lifetime::run> {
public:
    MagicInfo();

    const ConfigTable<stMagicStartInfo, &stMagicStartInfo::id> start;
    const ConfigTable<stMagicLastInfo, &stMagicLastInfo::id> last;
};
