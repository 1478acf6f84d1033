#include "launcher/installation.h"

#include "engine/runtime/log.h"
#include "engine/runtime/signature.h"
#include "engine/runtime/zipEntry.h"

#include <zip.h>

namespace {

using Places = ByName<std::filesystem::path>;

std::string onItsWay(std::string_view path) { return "update/" + std::string{path}; }
std::string unpacked(std::string_view path) { return "unpacked/" + std::string{path}; }

void require(bool done, const char* what) {
    if (!done) throw std::runtime_error(what);
}

void moveIfThere(const DataFolder& data, const std::string& path) {
    require(!data.exists(onItsWay(path)) || data.rename(onItsWay(path), path), "a new file can't be put in its place");
}

std::optional<FileList> readList(const Folder& data, const std::string& path) {
    std::optional<FileList> list;
    if (const auto json = data.read(path)) guarded("read " + path, [&] { list = FileList::parse(asText(*json)); });
    return list;
}

// After a crash, the next start repeats all steps. They need the old list, so it is replaced last.
void moveToPlaces(const DataFolder& data) {
    if (const auto next = readList(data, onItsWay(FileList::stored))) {
        for (const auto& [path, _] : readList(data, FileList::stored).value_or(FileList{}).files)
            if (!next->files.contains(path)) data.remove(path);
        for (const auto& [path, _] : next->files) moveIfThere(data, path);
        moveIfThere(data, FileList::given);
        moveIfThere(data, FileList::stored);
    }
    data.remove("update");
}

FileList unpackedFiles(const DataFolder& data) { return readList(data, unpacked(FileList::stored)).value_or(FileList{}); }

Places placesOfUnpacked(const FileList& list, const DataFolder& data) {
    Places places;
    for (const auto& [path, _] : list.files) places.emplace(path, data.place(unpacked(path)).value());
    return places;
}

FileList unpack(const std::filesystem::path& path, const DataFolder& data, const std::string& folder) {
    constexpr u64 mostBytes = 512 << 20;
    const std::unique_ptr<zip, void (*)(zip*)> archive{zip_open(path.c_str(), ZIP_RDONLY, nullptr), zip_discard};
    require(archive != nullptr, "the archive is missing or not whole");
    FileList list;
    for (u64 entry = 0, count = u64(zip_get_num_entries(archive.get(), 0)); entry < count; ++entry) {
        zip_stat_t about;
        require(zip_stat_index(archive.get(), entry, 0, &about) == 0, "an entry can't be read");
        const std::string name = about.name;
        if (name.ends_with('/')) continue; // a folder
        if (!FileList::allows(name)) throw std::runtime_error("the archive has the entry " + name);
        require(about.size <= mostBytes, "an entry is too large");
        const Bytes bytes = readZipEntry(archive.get(), entry, about.size);
        require(data.write(folder + '/' + name, bytes), "a file can't be written");
        list.files.insert_or_assign(name, FileList::Content::of(bytes));
    }
    return list;
}

}

std::optional<std::filesystem::path> installation::mainModule(const DataFolder& data, std::string_view publicKey) {
    const std::filesystem::path module = data.place(FileList::mainModule).value();
    const auto given = data.read(FileList::given);
    if (!given || !exists(module) || !signature::isSigned(asText(*given), publicKey)) return {};
    const FileList list = FileList::parse(asText(*given));
    return list.has(FileList::mainModule, FileList::Content::ofFile(module)) ? std::optional{module} : std::nullopt;
}

installation::Package installation::package(const Folder& assets, const DataFolder& data) {
    FileList list = unpackedFiles(data);
    const Folder files = assets.with(placesOfUnpacked(list, data));
    if (auto shipped = readList(assets, FileList::given)) {
        list.files.merge(shipped->files);
        list.version = shipped->version;
    }
    return {files, std::move(list)};
}

void installation::unpackPackage(const DataFolder& data, const std::filesystem::path& archive) {
    const std::string unfinished = "unpacked.part";
    require(data.remove(unfinished), "what is left of a former try can't be removed");
    try {
        const FileList list = unpack(archive, data, unfinished);
        const bool written = data.write(unfinished + '/' + FileList::stored, asBytes(list.json()));
        data.settle();
        require(written && data.remove("unpacked") && data.rename(unfinished, "unpacked"), "the unpacked files can't be taken");
    } catch (...) {
        data.remove(unfinished); // it may fill the disk
        throw;
    }
}

FileList installation::stored(const DataFolder& data) {
    const auto next = readList(data, onItsWay(FileList::stored));
    return next ? *next : readList(data, FileList::stored).value_or(FileList{});
}

void installation::complete(const DataFolder& data, const FileList& next, std::string_view given) {
    moveToPlaces(data); // the files of an earlier update, if the start couldn't move them
    const bool written =
        data.write(gathered(FileList::given), asBytes(given)) && data.write(gathered(FileList::stored), asBytes(next.json()));
    data.settle();
    require(written && data.rename("update.part", "update"), "the new files can't be taken");
}

void installation::use(Files& files) {
    const DataFolder& data = files.data;
    guarded("put new files in their places", [&] { moveToPlaces(data); });
    Places places = placesOfUnpacked(unpackedFiles(data), data);
    for (const auto& [path, _] : stored(data).files)
        places.insert_or_assign(path, data.place(data.exists(onItsWay(path)) ? onItsWay(path) : path).value());
    files.assets = files.assets.with(std::move(places));
}
