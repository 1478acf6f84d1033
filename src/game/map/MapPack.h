#pragma once

#include "engine/runtime/FileLock.h"
#include "engine/runtime/Files.h"
#include "game/path/stMapData.h"

struct zip;

// The files of one map: a zip archive, which is unpacked into the data folder's temp/ when it is new or has changed. The unpacked
// folder exists only when it is complete.
class MapPack {
public:
    static std::string archivePath(int fileId);  // in the assets, or in the data folder if it was downloaded
    static std::string previewPath(int fileId);  // in the assets
    static std::string unpackedPath(int fileId); // in the data folder, like the tiles
    static std::string tilePath(int fileId, int column, int row);
    static void distrust(const DataFolder&, int fileId); // the next arrival on this map unpacks it again

    MapPack(Folder assets, DataFolder data, int fileId);

    struct Step {
        float share = 1; // the unpacked share, 0 to 1
        stMapData grid;  // empty until all is done
    };
    // Unpacks the next few megabytes. While another client unpacks this map, it does nothing, and then takes that client's files.
    // Throws if the map can't be read or stored.
    Step advance();
    bool unwritable() const { return notStored; } // after `advance` has thrown: the disk is the reason, not the archive

private:
    Step unpackMore();
    void open();
    void unpackCells();
    std::string checksum() const;
    std::optional<stMapData> unpackedBefore() const;
    stMapData readGrid(const std::string& from) const;
    std::size_t unpack(u64 entry);
    void finish();
    void checkStored(bool isStored); // throws if the data folder could not be written

    Folder assets;
    DataFolder data;
    int fileId;
    std::string folder, unfinished;
    FileLock lock;
    std::unique_ptr<zip, void (*)(zip*)> archive;
    u64 entries = 0, cellFile = 0, done = 0, written = 0;
    stMapData grid;
    bool notStored = false;
};
