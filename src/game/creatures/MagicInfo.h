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
    int frame = number("frame", usualFrames), interval = number("interval", usualInterval); // 0: as in the default row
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

// What a flight and a burst have in common. A stage without frames is skipped.
struct MagicStageRow : MagicInfoRow {
    int frame = number("frame"), interval = number("interval");
    bool nofile = flag("nofile"); // it has no pictures
    bool alldir = flag("alldir"); // it has pictures for each of the caster's eight directions
    int soundid = number("soundid");
    bool nosound = flag("nosound");
};

// A projectile. Here `dir` turns its picture to where it flies.
struct stMagicFlyInfo : MagicStageRow {
    int id = magicId();
    bool nofly = flag("nofly"); // it plays once at the caster, and then bursts
};

// The burst on the target.
struct stMagicBombInfo : MagicStageRow {
    int id = magicId();
    int offsetx = number("offsetx"), offsety = number("offsety");
    int creategroundframe = number("creategroundframe"); // the frame at which the same id's ground effect starts

    bool islayer = cell("islayer") == "true"; // pictures of two packs, one above the creatures and one below them
    int layup = number("layup"), laydown = number("laydown");
    bool islayerdown = cell("islayerdown") == "true"; // the usual pictures, but below the creatures

    // Further effects on cells around the target. They start even if this row has no frames.
    bool isClonepcells = cell("isClonepcells") == "true";
    int cellsid = number("cellsid");
    std::string locals = cell("locals"); // the offsets of those cells, as "dx*dy#dx*dy"
    int randomDelay = number("randomDelay");
    bool islocalstart = !cell("islocalstart").empty(); // around the caster, not the target
};

// What lies on a cell: it appears, lasts, vanishes, and holds its last picture.
struct stMagicGroundInfo : MagicInfoRow {
    int id = magicId();
    int sframe = number("sframe"), frame = number("frame"), eframe = number("eframe"), bframe = number("bframe");
    int interval = number("interval"), btime = number("btime");
    int offsetx = number("offsetx"), offsety = number("offsety");
};

// A link from the caster to its target.
struct stMagicLockInfo : MagicInfoRow {
    int id = magicId();
    int frame = number("frame"), interval = number("interval");
};

// How each spell looks, by magic id.
class MagicInfo : public One<MagicInfo, Lifetime::run> {
public:
    MagicInfo();

    const ConfigTable<stMagicStartInfo, &stMagicStartInfo::id> start;
    const ConfigTable<stMagicLastInfo, &stMagicLastInfo::id> last;
    const ConfigTable<stMagicFlyInfo, &stMagicFlyInfo::id> fly;
    const ConfigTable<stMagicBombInfo, &stMagicBombInfo::id> bomb;
    const ConfigTable<stMagicGroundInfo, &stMagicGroundInfo::id> ground;
    const ConfigTable<stMagicLockInfo, &stMagicLockInfo::id> lock;
};
