#pragma once

#include "engine/runtime/Clock.h"
#include "engine/runtime/FileList.h"

#include <memory>
#include <vector>

// Fetches files from a web server to disk, several at a time. Not thread-safe.
class Downloads {
public:
    struct File {
        std::string url;
        std::filesystem::path place; // the file appears here when it is complete
        FileList::Content content;   // a download with any other content fails
    };
    // `trusted` is a file of certificates, or empty for the system's. `patience` is how long a connection may receive nothing.
    Downloads(std::vector<File>, const std::filesystem::path& trusted, std::chrono::seconds patience);
    ~Downloads();

    struct Progress {
        std::size_t files = 0;
        u64 bytes = 0; // includes those of unfinished files
    };
    // Downloads for about this long. Throws if a file can't be written or has failed three times, or if all downloads together
    // are too slow.
    Progress advance(Milliseconds);

private:
    struct Queue;
    std::unique_ptr<Queue> queue;
};
