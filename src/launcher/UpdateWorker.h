#pragma once

#include "engine/runtime/Downloads.h"
#include "engine/runtime/Scope.h"

// Checks, downloads and unpacks an update's files on the worker thread. Each command ends in one of the signals.
class UpdateWorker {
public:
    // Compares the content server's signed list with the files here. Emits `begin`, or `complete` if nothing must be fetched.
    void checkfile(const std::string& cdn, const std::string& list);
    void download(); // fetches the files that `begin` announced; emits `complete`
    // Unpacks the archive that a package may carry in place of its assets; emits `unZipComplete`.
    void unZipFile(const std::string& path);

    struct Progress {
        std::size_t file, files; // `file`: the number of the current one, from 1
        u64 bytes, all;
    };
    Signal<u64 /*bytes*/> begin;
    Signal<const Progress&> progress;
    Signal<const std::string& /*version*/> complete;
    Signal<> error; // nothing has changed for the game
    Signal<bool /*done*/> unZipComplete;

private:
    struct Plan {
        std::string given;                    // the signed list
        FileList next;                        // what the data folder holds once the update is complete
        std::vector<Downloads::File> missing; // the files of `next` to download
        u64 bytes = 0;                        // the size of `missing`
        bool isDone = false;                  // the data folder needs no change
    };
    void fetch(std::shared_ptr<Downloads>);
    void install();

    Plan plan;
    Scope scope;
};
