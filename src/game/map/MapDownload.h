#pragma once

#include "engine/runtime/FileLock.h"
#include "engine/runtime/Files.h"
#include "engine/runtime/Scope.h"

#include <fstream>
#include <string>

// Downloads the archive of a map from the content server into the data folder. While another client downloads it, this one waits for
// that archive. If the server's address is unknown, because the launcher couldn't reach the update service, it first asks that
// service. The destructor cancels the transfer.
class MapDownload {
public:
    explicit MapDownload(const std::string& path);
    ~MapDownload() { release(); }

    enum class Result {
        complete, // the archive is stored
        failed,
        unlisted,  // it has arrived, but isn't the one that the last update has listed
        unwritable // the data folder can't be written
    };
    Signal<float> progress; // the received share, 0 to 1
    Signal<Result> ended;

    const std::string path;
    bool isOver() const { return over; }

private:
    void begin();
    void findServer();
    void fetch();
    void take(bool arrived);
    void end(Result);
    void release();

    const DataFolder data = Files::getme().data;
    const std::string unfinished;
    FileLock lock;
    std::ofstream file;
    bool over = false;
    Scope scope;
};
