/*
 * Reads and writes files below a root folder by relative paths with '/' between the parts. Paths
 * go through place, which looks among the replaced files first and otherwise refuses those that
 * could climb out of the root. A write goes to a part file under a lock on the folder and is then
 * renamed over the old file, so a reader finds the old content or the new, not a mixture. Failures
 * to read give an empty result; failures to write or delete are logged.
 */
#include "engine/runtime/Files.h"

#include "engine/runtime/compression.h"
#include "engine/runtime/log.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <fstream>
#include <ranges>

namespace fs = std::filesystem;

namespace {

constexpr std::size_t mostInflated = 256 << 20;

std::string utf8(const fs::path& path) {
    const std::u8string text = path.generic_u8string();
    return {text.begin(), text.end()};
}

// "ui/bag.Xml" gives "ui", and a path without a separator gives an empty text, which stands for
// the root.
std::string_view folderOf(std::string_view path) {
    const std::size_t end = path.rfind('/');
    return end == path.npos ? "" : path.substr(0, end);
}

std::error_code writeWhole(const fs::path& file, std::span<const u8> bytes) {
    errno = 0; // streams don't report why they fail, but the system leaves its reason here
    std::ofstream stream{file, std::ios::binary};
    stream.write(reinterpret_cast<const char*>(bytes.data()), std::streamsize(bytes.size()));
    // Closing flushes the buffer, so a full disk may show only now. An open that failed also
    // leaves the stream bad and is caught by the same check.
    stream.close();
    if (stream) return {};
    return {errno != 0 ? errno : EIO, std::generic_category()};
}

// Several clients may write the same file at once. While this object exists, the others wait before they write into the folder.
struct WriteLock {
    // flock waits here until the other holder closes the folder. O_CLOEXEC keeps a started program
    // from inheriting the descriptor and so prolonging the lock.
    explicit WriteLock(const fs::path& folder) : opened(open(folder.c_str(), O_RDONLY | O_CLOEXEC)) { flock(opened, LOCK_EX); }
    ~WriteLock() { close(opened); }
    WriteLock(const WriteLock&) = delete;

    const int opened;
};

// `sync` is fsync for a file, or syncfs for the whole disk on which a folder lies.
std::error_code awaitDisk(const fs::path& place, int (*sync)(int)) {
    const int opened = open(place.c_str(), O_RDONLY);
    // errno is saved before close, which could change it.
    const int error = opened >= 0 && sync(opened) == 0 ? 0 : errno;
    if (opened >= 0) close(opened);
    return {error, std::generic_category()};
}

}

// Keeps the root but not this folder's earlier replacements. Copies of the result share one
// unchanging table.
Folder Folder::with(ByName<fs::path> files) const {
    Folder changed{root};
    if (!files.empty()) changed.replaced = std::make_shared<const ByName<fs::path>>(std::move(files));
    return changed;
}

std::optional<fs::path> Folder::place(std::string_view path) const {
    // A replaced path skips the checks below, so its file may lie outside the root.
    if (replaced)
        if (const auto at = replaced->find(path); at != replaced->end()) return at->second;
    // '\\' and ':' separate folders and drives on some systems.
    if (path.starts_with('/') || path.find_first_of(std::string_view{"\\:\0", 3}) != path.npos) return {};
    // Compares whole parts: "a/../b" is refused, but "a..b" is an ordinary name.
    for (const auto part : std::views::split(path, '/'))
        if (std::ranges::equal(part, std::string_view{".."}) || std::ranges::equal(part, std::string_view{"."})) return {};
    // An empty path passes the checks and gives the root itself.
    return root / std::u8string{path.begin(), path.end()};
}

std::optional<Bytes> Folder::read(std::string_view path) const { return readEnd(path, SIZE_MAX); }

std::optional<Bytes> Folder::readEnd(std::string_view path, std::size_t most) const {
    const auto file = place(path);
    if (!file) return {};
    std::error_code error;
    // Opens at the end, so that tellg gives the size.
    std::ifstream stream{*file, std::ios::binary | std::ios::ate};
    if (!stream || !fs::is_regular_file(*file, error)) return {}; // a folder can be opened too
    const auto size = std::size_t(stream.tellg());                // not that of the path, where another client may put a new file
    Bytes bytes(std::min(size, most));
    // With a file of 1000 bytes and most at 100, this moves to byte 900. A file shorter than most
    // is read from its start.
    stream.seekg(std::streamoff(size - bytes.size()));
    if (!stream.read(reinterpret_cast<char*>(bytes.data()), std::streamsize(bytes.size()))) return {};
    return bytes;
}

std::optional<Bytes> Folder::load(std::string_view path) const {
    constexpr std::size_t tag = 16;
    auto bytes = read(path);
    if (!bytes) return {};
    // Drops the last 16 bytes if they begin with this mark: a file of 100 bytes with "crc_" at
    // byte 84 keeps 84. It must happen before inflating, which should see the content alone.
    if (bytes->size() >= tag && asText(*bytes).substr(bytes->size() - tag).starts_with("crc_"))
        bytes->resize(bytes->size() - tag);
    if (auto inflated = inflate(*bytes, mostInflated)) return inflated;
    // What can't be inflated is returned as it is, so plain files load the same way.
    return bytes;
}

bool Folder::exists(std::string_view path) const {
    std::error_code error;
    const auto there = place(path);
    return there && fs::exists(*there, error);
}

std::vector<std::string> Folder::list(std::string_view folder) const {
    std::vector<std::string> files;
    const auto there = place(folder);
    if (!there) return files;
    // folderOf gives no slash at the end, so "ui/" must become "ui" to match.
    if (folder.ends_with('/')) folder.remove_suffix(1);
    if (replaced)
        for (const auto& [path, _] : *replaced)
            if (folderOf(path) == folder) files.push_back(path);
    std::error_code error;
    // Doesn't descend into subfolders. A folder that isn't on the disk sets the error and ends the
    // loop, which leaves the replaced files in the result.
    for (fs::directory_iterator entry{*there, error}, end; !error && entry != end; entry.increment(error))
        if (std::error_code ignored; entry->is_regular_file(ignored))
            files.push_back(utf8(entry->path().lexically_relative(root)));
    // unique removes only neighbours, so the sorting must come first.
    std::ranges::sort(files);
    files.erase(std::ranges::unique(files).begin(), files.end()); // a replaced file may be in the list twice
    return files;
}

bool DataFolder::write(std::string_view path, std::span<const u8> bytes) const {
    // This is the error that gets logged when place refuses the path; otherwise the next steps
    // overwrite it.
    std::error_code error = std::make_error_code(std::errc::invalid_argument);
    if (const auto file = place(path)) {
        const fs::path part = fs::path{* file} += ".part";
        fs::create_directories(file->parent_path(), error);
        // Taken after the folder is made, because it opens the folder. Clients share the name of
        // the part file, so the lock must last from the writing to the rename.
        const WriteLock lock{file->parent_path()};
        if (!error) error = writeWhole(part, bytes);
        // The bytes must reach the disk before the rename, or a power cut could leave the new name
        // with incomplete content.
        if (!error && writes == safely) error = awaitDisk(part, fsync);
        if (!error) fs::rename(part, *file, error);
        if (!error) return true;
        // A separate variable, so that the clean-up doesn't hide the error that is logged below.
        std::error_code ignored;
        fs::remove(part, ignored);
    }
    filelog("error", "write " + std::string{path}, error.message());
    return false;
}

bool DataFolder::remove(std::string_view path) const {
    std::error_code error = std::make_error_code(std::errc::invalid_argument);
    // An empty path would delete the whole root and is refused. A file that doesn't exist counts
    // as removed.
    if (const auto there = place(path); there && !path.empty()) fs::remove_all(*there, error);
    if (error) filelog("error", "remove " + std::string{path}, error.message());
    return !error;
}

bool DataFolder::rename(std::string_view from, std::string_view to) const {
    std::error_code error = std::make_error_code(std::errc::invalid_argument);
    if (const auto source = place(from), target = place(to); source && target) {
        fs::create_directories(target->parent_path(), error);
        // Overwrites the error of the line above, because a folder that couldn't be made lets the
        // rename fail too.
        fs::rename(*source, *target, error);
    }
    if (error) filelog("error", "rename " + std::string{from}, error.message());
    return !error;
}

// Syncs the whole disk, because syncing each file takes far longer.
void DataFolder::settle() const {
    // The empty path names the root, and syncfs takes the disk from it.
    if (const auto error = awaitDisk(place("").value(), syncfs)) filelog("error", "settle the data folder", error.message());
}
