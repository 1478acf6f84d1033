#include "engine/display/splitPacks.h"

#include "engine/runtime/compression.h"
#include "engine/runtime/log.h"

namespace {

constexpr char marker[] = "/fileversion.crc";

std::string folderOf(std::string_view path) {
    path.remove_prefix(std::min(path.find('/'), path.size())); // removes "assets"
    return "temp" + std::string{path.substr(0, path.rfind('.'))};
}

// The last 16 bytes are enough, because they differ between the versions of a pack.
std::string checksumOf(const Folder& assets, const std::string& path) {
    return std::to_string(crc32(assets.readEnd(path, 16).value_or(Bytes{})));
}

bool hasChecksum(std::span<const u8> file) {
    return !asText(file).starts_with("VNF") || (file.size() >= 16 && asText(file.last(16)).starts_with("crc_"));
}

}

void splitVmpk(const Folder& assets, const DataFolder& data, const std::string& path) {
    const auto stored = assets.read(path);
    if (!stored || !hasChecksum(*stored)) throw std::runtime_error("it is missing or has no checksum");
    const Pack pack{assets.load(path).value()};

    const std::string folder = folderOf(path);
    bool written = data.remove(folder);
    for (const Pack::Entry& entry : pack.entries())
        written =
            written && data.write(folder + '/' + entry.name + (entry.description.empty() ? ".tex" : ".xmltex"), entry.alone());
    if (written && data.write(folder + marker, asBytes(checksumOf(assets, path)))) return;
    data.remove(folder); // it may fill the disk
    throw std::runtime_error("it can't be split");
}

std::optional<Pack> readSplitEntry(const Folder& assets, const Folder& data, const std::string& path, const std::string& name) {
    const std::string folder = folderOf(path), file = folder + '/' + name;
    std::optional<Pack> pack;
    if (const auto stored = data.read(folder + marker); stored && asText(*stored) == checksumOf(assets, path))
        guarded(file, [&] {
            if (auto atlas = data.read(file + ".xmltex")) pack = Pack::ofAtlasFile(name, std::move(*atlas));
            else if (auto texture = data.load(file + ".tex")) pack = Pack::ofTextureFile(name, std::move(*texture));
        });
    return pack;
}
