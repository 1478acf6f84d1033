#pragma once

#include "engine/runtime/Downloads.h"
#include "engine/runtime/Scope.h"

// What an update does with files, on the worker thread. Each command leads to one of the signals.
class UpdateWorker {
public:
    // Compares the content server's signed list with what is there. Leads to `begin`, or to `complete` when nothing must be fetched.
    void checkfile(const std::string& cdn, const std::string& list);
    void download(); // what `begin` has told; leads to `complete`
    // Unpacks the archive that a package may carry in place of its assets; leads to `unZipComplete`.
    void unZipFile(const std::string& path);

    struct Progress {
        std::size_t file, files; // the one that is being fetched, from 1
        u64 bytes, all;
    };
    Signal<u64 /*bytes*/> begin;
    Signal<const Progress&> progress;
    Signal<const std::string& /*version*/> complete;
    Signal<> error; // all files are as they were
    Signal<bool /*done*/> unZipComplete;

private:
    struct Plan {
        std::string given;                    // the signed list
        FileList next;                        // what the data folder holds once the update is complete
        std::vector<Downloads::File> missing; // of that
        u64 bytes = 0;                        // that these have
        bool isDone = false;                  // the data folder is as it should be
    };
    void fetch(std::shared_ptr<Downloads>);
    void install();

    Plan plan;
    Scope scope;
};
