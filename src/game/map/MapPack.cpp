#include "game/map/MapPack.h"

#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/compression.h"
#include "engine/runtime/log.h"
#include "engine/runtime/text.h"
#include "engine/runtime/zipEntry.h"

#include <zip.h>

namespace {

constexpr char marker[] = "fileversion.crc"; // holds the checksum of the archive that filled the folder

constexpr u64 mostEntries = 1 << 16, mostBytesAnEntry = 16 << 20, mostBytes = u64{2} << 30;
constexpr std::size_t bytesAStep = 4 << 20, entriesAStep = 256;

void require(bool holds, const char* otherwise) {
    if (!holds) throw std::runtime_error(otherwise);
}

// Some file systems treat capital and small letters as equal, and some drop a dot at the end.
bool mayBeWritten(std::string_view name) {
    const auto plain = [](unsigned char c) { return c < 128 && (std::isalnum(c) || c == '_' || c == '-' || c == '.'); };
    const auto small = [](unsigned char c) { return char(std::tolower(c)); };
    return name.size() <= 100 && std::ranges::all_of(name, plain) && !name.starts_with('.') && !name.ends_with('.') &&
           !std::ranges::equal(name, std::string_view{marker}, {}, small);
}

std::string cellFileName(int fileId) { return formatText("mapdata_%d.cfg", fileId); }

zip_stat_t describe(zip* archive, u64 entry) {
    zip_stat_t about;
    require(zip_stat_index(archive, entry, ZIP_FL_ENC_RAW, &about) == 0, "an entry can't be read");
    return about;
}

}

std::string MapPack::archivePath(int fileId) { return SystemUtil::platformAsset(formatText("map/%d.zip", fileId)); }
std::string MapPack::previewPath(int fileId) { return formatText("assets/icon/minimap/map_minimap_%d.jpg", fileId); }
std::string MapPack::unpackedPath(int fileId) { return formatText("temp/%s/map/%d", SystemUtil::platDir, fileId); }
std::string MapPack::tilePath(int fileId, int column, int row) {
    return unpackedPath(fileId) + formatText("/map_%d_nyx_%.2d_%.2d.tex", fileId, row, column);
}

void MapPack::distrust(const DataFolder& data, int fileId) { data.remove(unpackedPath(fileId) + '/' + marker); }

MapPack::MapPack(Folder assets, DataFolder data, int fileId)
    : assets(std::move(assets)), data(std::move(data)), fileId(fileId), folder(unpackedPath(fileId)),
      unfinished(folder + ".part"), archive(nullptr, zip_discard) {}

MapPack::Step MapPack::advance() {
    try {
        return unpackMore();
    } catch (...) {
        data.remove(unfinished);
        throw;
    }
}

MapPack::Step MapPack::unpackMore() {
    if (!archive) {
        lock = tryLock(data.place(folder + ".lock").value());
        if (!lock) return {.share = 0};
        open();
        if (auto before = unpackedBefore()) return {.grid = std::move(*before)};
        checkStored(data.remove(folder) && data.remove(unfinished));
        unpackCells();
    }
    const u64 last = std::min(entries, done + entriesAStep);
    for (std::size_t bytes = 0; done < last && bytes < bytesAStep; ++done)
        if (done != cellFile) bytes += unpack(done);
    if (done < entries) return {.share = float(done) / float(entries)};
    finish();
    return {.grid = std::move(grid)};
}

void MapPack::open() {
    const std::string path = archivePath(fileId);
    const auto file = data.exists(path) ? data.place(path) : assets.place(path);
    archive.reset(zip_open(file.value().c_str(), ZIP_RDONLY, nullptr));
    if (!archive) throw std::runtime_error(path + " is missing or not whole");
    entries = u64(zip_get_num_entries(archive.get(), 0));
    require(entries <= mostEntries, "too many entries");
}

// The cells are unpacked first: without them the other files would only fill the disk.
void MapPack::unpackCells() {
    const auto found = zip_name_locate(archive.get(), cellFileName(fileId).c_str(), ZIP_FL_NODIR | ZIP_FL_ENC_RAW);
    require(found >= 0, "there is no cell file");
    cellFile = u64(found);
    unpack(cellFile);
    grid = readGrid(unfinished);
}

// Uses the checksums in the archive's directory, so no entry is read.
std::string MapPack::checksum() const {
    std::string directory;
    for (u64 entry = 0; entry < entries; ++entry) {
        const zip_stat_t about = describe(archive.get(), entry);
        directory.append(about.name).append("/").append(std::to_string(about.crc)).append("/");
    }
    return std::to_string(crc32(asBytes(directory)));
}

std::optional<stMapData> MapPack::unpackedBefore() const {
    std::optional<stMapData> before;
    if (const auto stored = data.read(folder + '/' + marker); stored && asText(*stored) == checksum())
        guarded(folder, [&] { before = readGrid(folder); });
    return before;
}

stMapData MapPack::readGrid(const std::string& from) const {
    const auto file = data.load(from + '/' + cellFileName(fileId));
    require(file.has_value(), "there is no cell file");
    return stMapData::read(*file);
}

std::size_t MapPack::unpack(u64 entry) {
    const zip_stat_t about = describe(archive.get(), entry);
    std::string_view name = about.name;
    name.remove_prefix(name.rfind('/') + 1); // folders in the archive are ignored
    if (name.empty()) return 0;
    if (!mayBeWritten(name)) {
        filelog("error", archivePath(fileId), formatText("entry %d is left out for its name", entry));
        return 0;
    }
    require(about.size <= mostBytesAnEntry && (written += about.size) <= mostBytes, "it is too large");

    const Bytes bytes = readZipEntry(archive.get(), entry, about.size);
    checkStored(data.write(unfinished + '/' + std::string{name}, bytes));
    return bytes.size();
}

void MapPack::finish() {
    checkStored(data.write(unfinished + '/' + marker, asBytes(checksum())) && data.rename(unfinished, folder));
}

void MapPack::checkStored(bool isStored) {
    notStored = !isStored;
    require(isStored, "the data folder can't be written");
}
