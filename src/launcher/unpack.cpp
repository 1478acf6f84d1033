/*
 * Copies the files of a zip into the folder where an update gathers its files, and adds them to a
 * copy of the stored list. It only prepares them: the returned list still has to go to
 * `installation::complete` before the game uses the files. A throw midway may leave some of them
 * gathered, but nothing marks them as complete.
 */
#include "launcher/unpack.h"

#include "engine/runtime/Files.h"
#include "launcher/installation.h"

#include <zip.h>

namespace {

Bytes readEntry(zip* archive, u64 entry, u64 size) {
    // 512 << 20 is 536,870,912 bytes. The limit is checked before the buffer is made, so a huge
    // stated size can't claim the memory.
    constexpr u64 mostBytes = 512 << 20;
    if (size > mostBytes) throw std::runtime_error("an entry is too large");
    const std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> stream{zip_fopen_index(archive, entry, 0), zip_fclose};
    Bytes bytes(size + 1); // the library checks an entry when it is read past its end
    // For a stated size of 10 the buffer has 11 bytes: the first read must give exactly 10, and
    // the second must give 0 for the end.
    if (!stream || zip_fread(stream.get(), bytes.data(), bytes.size()) != zip_int64_t(size) ||
        zip_fread(stream.get(), &bytes.back(), 1) != 0)
        throw std::runtime_error("an entry is damaged");
    bytes.pop_back();
    return bytes;
}

}

FileList unpack(const std::filesystem::path& path, const DataFolder& data) {
    const std::unique_ptr<zip, void (*)(zip*)> archive{zip_open(path.c_str(), ZIP_RDONLY, nullptr), zip_discard};
    if (!archive) throw std::runtime_error("the archive is missing or not whole");
    // Files that the archive lacks keep their old entries, and the version stays as it was.
    FileList list = installation::stored(data);
    data.remove(installation::gathered("")); // what an update has left there is of no use now
    for (u64 entry = 0, count = u64(zip_get_num_entries(archive.get(), 0)); entry < count; ++entry) {
        zip_stat_t about;
        if (zip_stat_index(archive.get(), entry, 0, &about) != 0) throw std::runtime_error("an entry can't be read");
        const std::string name = about.name;
        if (name.ends_with('/')) continue; // a folder
        // The name becomes part of a path on the disk, so it is checked before anything is
        // written.
        if (!FileList::allows(name)) throw std::runtime_error("the archive has the entry " + name);
        const Bytes bytes = readEntry(archive.get(), entry, about.size);
        if (!data.write(installation::gathered(name), bytes)) throw std::runtime_error("a file can't be written");
        list.files.insert_or_assign(name, FileList::Content::of(bytes));
    }
    return list;
}
