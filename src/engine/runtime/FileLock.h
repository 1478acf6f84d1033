#pragma once

#include <filesystem>
#include <memory>

// Lets only one client at a time do something in a data folder that several clients use. The client has the lock until it drops this
// object, or crashes.
using FileLock = std::shared_ptr<const int>;

// Null while another client has the lock. Its end deletes `file`.
FileLock tryLock(const std::filesystem::path& file);
