#pragma once

#include "engine/runtime/Downloads.h"
#include "engine/runtime/Scope.h"

// Checks, downloads and unpacks files on the worker thread.
class UpdateWorker {
public:
    // `list` is the content server's signed list of files. Emits `begin` if any must be downloaded, else `complete`.
    void checkfile(const std::string& cdn, const std::string& list);
    void download(); // fetches the files that `begin` announced; emits `complete`
    // Unpacks the archive of assets that an iOS package may contain.
    void unZipFile(const std::string& path);

    struct Progress {
        std::size_t file, files; // `file` is the current file's number, from 1
        u64 bytes, all;
    };
    Signal<u64 /*bytes*/> begin;
    Signal<const Progress&> progress;
    Signal<const std::string& /*version*/> complete;
    // If the update fails, the game keeps its old files:
    Signal<u64 /*bytes*/> noRoom; // the disk must have so much free space; what was already downloaded is deleted
    Signal<> error;
    Signal<bool /*done*/> unZipComplete;

private:
    struct Plan {
        std::string given; // the signed list
        FileList next;     // what the data folder holds once the update is complete
        std::vector<Downloads::File> missing;
        u64 bytes = 0; // the size of `missing`
        u64 room = 0;  // the free disk space that the whole update needs, before anything of it is downloaded
        bool fits = true;
        bool isDone = false; // the data folder needs no change
    };
    void fetch(std::shared_ptr<Downloads>);
    void install();
    void finish();
    void fail(std::shared_ptr<Downloads> failed);

    Plan plan;
    Scope scope;
};
