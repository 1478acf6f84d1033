#include "engine/runtime/FileLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>

// If the system can't lock the file, the client goes on as if it were the only one.
FileLock tryLock(const std::filesystem::path& file) {
    std::error_code ignored;
    create_directories(file.parent_path(), ignored);
    const int opened = open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR);
    struct stat now {};
    const bool isTaken = flock(opened, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    const bool isDeleted = fstat(opened, &now) == 0 && now.st_nlink == 0; // by the client that had the lock until now
    if (isTaken || isDeleted) {
        close(opened);
        return {};
    }
    return {new int{opened}, [file](const int* held) {
                unlink(file.c_str()); // before the lock ends, or this could delete the next client's
                close(*held);
                delete held;
            }};
}
