#pragma once

#include "engine/runtime/Clock.h"
#include "engine/runtime/FileList.h"

#include <memory>
#include <vector>

// Fetches files from a web server straight to disk, several at a time. It belongs to the one thread that calls it: the worker, in steps,
// so that its other jobs get their turn.
class Downloads {
public:
    struct File {
        std::string url;
        std::filesystem::path place; // it is there whole or not at all
        FileList::Content content;   // nothing else is taken for it
    };
    Downloads(std::vector<File>, const std::filesystem::path& trusted,
              std::chrono::seconds patience); // as RequestController has them
    ~Downloads();

    struct Progress {
        std::size_t files = 0; // that are done
        u64 bytes = 0;         // of these, and of those that are on their way
    };
    // Works for about this long. Throws when a file could not be had in three tries, or all together bring next to nothing.
    Progress advance(Milliseconds);

private:
    struct Queue;
    std::unique_ptr<Queue> queue;
};
