#pragma once

#include "engine/runtime/Files.h"
#include "engine/runtime/Scope.h"

#include <fstream>
#include <string>

// Fetches the archive of a map from the content server, straight into the data folder. Its destruction cancels the transfer.
class MapDownload {
public:
    explicit MapDownload(const std::string& path);
    ~MapDownload() { data.remove(unfinished); }

    enum class Result {
        complete, // the archive is stored, complete and as the last update has listed it
        failed,
        unwritable // it was received, but could not be stored
    };
    Signal<float> progress; // the share that has been received
    Signal<Result> ended;

    const std::string path;
    bool isOver() const { return over; }

private:
    void take(bool arrived);
    void end(Result);

    const DataFolder data = Files::getme().data;
    const std::string unfinished;
    std::ofstream file;
    bool over = false;
    Scope scope;
};
