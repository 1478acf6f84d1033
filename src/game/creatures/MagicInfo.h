#pragma once

#include "engine/config/ConfigTable.h"
#include "engine/runtime/Client.h"

// An element of the table "magicinfo", named "id_" and the magic id.
struct MagicInfoRow : ConfigRow {
    bool dir = flag("dir"); // in `start` and `last`: it has pictures for each direction
    bool additive = cell("blend") == "add" || cell("blend") == "screen";

protected:
    int magicId() const { return leadingInt(replaceAll(cell(TableCells::elementName), "id_", "")); } // 0 for "id_default"
};

// The effect around a creature at the start of its attack or cast.
struct stMagicStartInfo : MagicInfoRow {
    static constexpr int usualFrames = 6, usualInterval = 90;
    int id = magicId();
    int frame = number("frame", usualFrames), interval = number("interval", usualInterval); // 0: as in the row "id_default"
    int empty = number("empty");                                                            // leading frames without a picture
    bool atlow = flag("atlow");                                                             // behind the body
    bool nofile = flag("nofile");                                                           // it has no pictures
    int soundid = number("soundid");
    int offsetx = number("offsetx"), offsety = number("offsety");
};

// The effect around a creature while a buff lasts.
struct stMagicLastInfo : MagicInfoRow {
    int id = magicId();
    int frame = number("frame"), interval = number("interval");
    bool nobeaten = flag("nobeaten"); // keeps its usual pictures while the creature is hit
    bool once = flag("once");
};

// The columns that a projectile and a burst have in common. One with `frame` 0 is skipped.
struct MagicStageRow : MagicInfoRow {
    int frame = number("frame"), interval = number("interval");
    bool nofile = flag("nofile");
    bool alldir = flag("alldir"); // it has pictures for each of the caster's eight directions
    int soundid = number("soundid");
    bool nosound = flag("nosound");
};

// A projectile. Here `dir` means that its picture is turned to the direction of flight.
struct stMagicFlyInfo : MagicStageRow {
    int id = magicId();
    bool nofly = flag("nofly"); // it plays once at the caster, and then bursts
};

// The burst on the target.
struct stMagicBombInfo : MagicStageRow {
    int id = magicId();
    int offsetx = number("offsetx"), offsety = number("offsety");
    int creategroundframe = number("creategroundframe"); // the frame at which the ground effect of the same id starts

    bool islayer = cell("islayer") == "true"; // pictures of two packs: `layup` above the creatures, `laydown` below them
    int layup = number("layup"), laydown = number("laydown");
    bool islayerdown = cell("islayerdown") == "true"; // the usual pictures, but below the creatures

    // Further effects on cells around the target.
    bool isClonepcells = cell("isClonepcells") == "true";
    int cellsid = number("cellsid");
    std::string locals = cell("locals"); // the offsets of those cells, as "dx*dy#dx*dy"
    int randomDelay = number("randomDelay");
    bool islocalstart = !cell("islocalstart").empty(); // around the caster, not the target
};

// An effect on a cell. `sframe`, `frame` and `eframe` are the numbers of its pictures while it appears, lasts and vanishes. If
// `bframe` isn't 0, the last picture then stays for `btime`.
struct stMagicGroundInfo : MagicInfoRow {
    int id = magicId();
    int sframe = number("sframe"), frame = number("frame"), eframe = number("eframe"), bframe = number("bframe");
    int interval = number("interval"), btime = number("btime");
    int offsetx = number("offsetx"), offsety = number("offsety");
};

// A picture that is stretched from the caster to the target.
struct stMagicLockInfo : MagicInfoRow {
    int id = magicId();
    int frame = number("frame"), interval = number("interval");
};

class MagicInfo : public One<MagicInfo, Lifetime::run> {
public:
    MagicInfo();
    bool lists(int magic) const; // in any section

    const ConfigTable<stMagicStartInfo, &stMagicStartInfo::id> start;
    const ConfigTable<stMagicLastInfo, &stMagicLastInfo::id> last;
    const ConfigTable<stMagicFlyInfo, &stMagicFlyInfo::id> fly;
    const ConfigTable<stMagicBombInfo, &stMagicBombInfo::id> bomb;
    const ConfigTable<stMagicGroundInfo, &stMagicGroundInfo::id> ground;
    const ConfigTable<stMagicLockInfo, &stMagicLockInfo::id> lock;
};
