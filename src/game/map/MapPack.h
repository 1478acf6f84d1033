#pragma once

#include "engine/runtime/Files.h"
#include "game/path/stMapData.h"

struct zip;

// The files of one map. They come as a zip archive and are unpacked below the data folder's temp/ when the map is first entered or
// the archive has changed. The unpacked folder is there whole or not at all. An object belongs to the one thread that calls it.
class MapPack {
public:
    static std::string archivePath(int fileId);  // in the assets, or in the data folder when it came later
    static std::string previewPath(int fileId);  // in the assets
    static std::string unpackedPath(int fileId); // in the data folder, like the tiles
    static std::string tilePath(int fileId, int column, int row);

    MapPack(Folder assets, DataFolder data, int fileId);

    struct Step {
        float share = 1; // of the unpacking that is done
        stMapData grid;  // empty until all is
    };
    // Does the next few megabytes of the work, so that the worker is free for others in between. Throws when the map can't be had.
    Step advance();
    bool unwritable() const { return notStored; } // after it has thrown: the archive is not to blame

private:
    Step unpackMore();
    void open();
    void unpackCells();
    std::string checksum() const;
    std::optional<stMapData> unpackedBefore() const;
    stMapData readGrid(const std::string& from) const;
    std::size_t unpack(u64 entry);
    void finish();
    void store(bool done); // throws when it isn't

    Folder assets;
    DataFolder data;
    int fileId;
    std::string folder, unfinished;
    std::unique_ptr<zip, void (*)(zip*)> archive;
    u64 entries = 0, cellFile = 0, done = 0, written = 0;
    stMapData grid;
    bool notStored = false;
};
