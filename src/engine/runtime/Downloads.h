#pragma once

#include "engine/runtime/Clock.h"
#include "engine/runtime/FileList.h"

#include <memory>
#include <vector>

// Fetches files from a web server straight to disk, several at a time. Only one thread may call it: the worker, in steps, so that
// other jobs can run in between.
class Downloads {
public:
    struct File {
        std::string url;
        std::filesystem::path place; // the file appears here once it is complete
        FileList::Content content;   // a download with any other content fails
    };
    // `trusted` is a file of certificates, or empty for the system's. `patience` is how long a connection may receive nothing.
    Downloads(std::vector<File>, const std::filesystem::path& trusted, std::chrono::seconds patience);
    ~Downloads();

    struct Progress {
        std::size_t files = 0; // the finished ones
        u64 bytes = 0;         // received so far, unfinished files included
    };
    // Works for about this long. Throws if a file has failed three times, or if all together are too slow.
    Progress advance(Milliseconds);

private:
    struct Queue;
    std::unique_ptr<Queue> queue;
};
