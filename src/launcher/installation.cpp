#include "launcher/installation.h"

#include "engine/runtime/log.h"
#include "engine/runtime/signature.h"

namespace {

std::string onItsWay(std::string_view path) { return "update/" + std::string{path}; }

void require(bool done, const char* what) {
    if (!done) throw std::runtime_error(what);
}

void moveIfThere(const DataFolder& data, const std::string& path) {
    require(!data.exists(onItsWay(path)) || data.rename(onItsWay(path), path), "a new file can't be put in its place");
}

std::optional<FileList> readList(const DataFolder& data, const std::string& path) {
    std::optional<FileList> list;
    if (const auto json = data.read(path)) guarded("read " + path, [&] { list = FileList::parse(asText(*json)); });
    return list;
}

// Any step may be the last one before a crash, and the next start takes them all again. So the old list is replaced last.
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

}

std::optional<std::filesystem::path> installation::mainModule(const DataFolder& data, std::string_view publicKey) {
    const std::filesystem::path module = data.place(FileList::mainModule).value();
    const auto given = data.read(FileList::given);
    if (!given || !exists(module) || !signature::isSigned(asText(*given), publicKey)) return {};
    const FileList list = FileList::parse(asText(*given));
    return list.has(FileList::mainModule, FileList::Content::ofFile(module)) ? std::optional{module} : std::nullopt;
}

FileList installation::stored(const DataFolder& data) {
    const auto next = readList(data, onItsWay(FileList::stored));
    return next ? *next : readList(data, FileList::stored).value_or(FileList{});
}

void installation::complete(const DataFolder& data, const FileList& next, std::string_view given) {
    moveToPlaces(data); // of a former set that the start could not move
    const bool written = (given.empty() || data.write(gathered(FileList::given), asBytes(given))) &&
                         data.write(gathered(FileList::stored), asBytes(next.json()));
    data.settle();
    require(written && data.rename("update.part", "update"), "the new files can't be taken");
}

void installation::use(Files& files) {
    const DataFolder& data = files.data;
    guarded("put new files in their places", [&] { moveToPlaces(data); });
    ByName<std::filesystem::path> places;
    for (const auto& [path, _] : stored(data).files)
        places.emplace(path, data.place(data.exists(onItsWay(path)) ? onItsWay(path) : path).value());
    files.assets = files.assets.with(std::move(places));
}
