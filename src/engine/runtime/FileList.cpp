/*
 * Reads, writes and compares lists of files with their sizes and SHA-256 digests. parse accepts a
 * list only as a whole: one bad entry makes it throw. Its check of paths is the public allows, and
 * json writes the form that parse reads.
 */
#include "engine/runtime/FileList.h"

#include "engine/runtime/signature.h"
#include "engine/runtime/text.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <fstream>

namespace {

// Some systems read '\\' or ':' as separators, and some drop a dot or a blank at the end.
bool isPlainPart(std::string_view part) {
    const auto plain = [](unsigned char c) {
        // The byte is unsigned, so those of UTF-8 letters are above the blank and pass, while
        // control characters fail.
        return c >= ' ' && std::string_view{"\\:*?\"<>|\x7f"}.find(char(c)) == std::string_view::npos;
    };
    // Refusing a dot in front covers "." and ".." as well as hidden files.
    return !part.empty() && !part.starts_with('.') && !part.ends_with('.') && !part.ends_with(' ') &&
           std::ranges::all_of(part, plain);
}

// "1.10.3" gives 1, 10 and 3; what stands between the digits is ignored.
std::vector<u64> numbersIn(std::string_view text) {
    constexpr std::string_view digits = "0123456789";
    std::vector<u64> numbers;
    for (std::size_t at; (at = text.find_first_of(digits)) != text.npos;) {
        text.remove_prefix(at);
        numbers.push_back(leadingU64(text));
        // If the text ends in digits, the search returns npos, which must be cut to the size
        // before remove_prefix.
        text.remove_prefix(std::min(text.find_first_not_of(digits), text.size()));
    }
    return numbers;
}

bool isDigest(std::string_view text) { return text.size() == 64 && text.find_first_not_of("0123456789abcdef") == text.npos; }

}

FileList::Content FileList::Content::of(std::span<const u8> bytes) {
    Sha256 sum;
    sum.add(bytes);
    return {bytes.size(), sum.digest()};
}

FileList::Content FileList::Content::ofFile(const std::filesystem::path& path) {
    std::ifstream file{path, std::ios::binary};
    Bytes piece(1 << 20);
    Content content;
    Sha256 sum;
    // The last, short piece makes read fail, so gcount must be asked too: 3,000,000 bytes come as
    // two pieces of 1,048,576 and one of 902,848.
    while (file.read(reinterpret_cast<char*>(piece.data()), std::ssize(piece)) || file.gcount() > 0) {
        sum.add({piece.data(), std::size_t(file.gcount())});
        content.size += u64(file.gcount());
    }
    // A file that couldn't be opened never reaches its end either, so it also throws here.
    if (!file.eof()) throw std::runtime_error(path.string() + " can't be read");
    content.sha256 = sum.digest();
    return content;
}

bool FileList::allows(std::string_view path) {
    if (path == background || path == mainModule) return true;
    return path.starts_with("assets/") && std::ranges::all_of(splitText(path, '/'), isPlainPart);
}

FileList FileList::parse(std::string_view json) {
    const Json whole = Json::parse(json);
    FileList list{.version = whole.text("version"), .files = {}};
    for (const Json& file : whole.list("files")) {
        const std::string path = file.text("path");
        const Content content{u64(file.number64("size")), file.text("sha256")};
        // The size is tested with its sign, because -1 would already be a huge number in content.
        // emplace comes last, so only valid entries get in, and it fails for a path listed twice.
        if (!allows(path) || file.number64("size") < 0 || !isDigest(content.sha256) || !list.files.emplace(path, content).second)
            throw std::runtime_error("a list of files has the entry " + file.dump());
    }
    return list;
}

std::string FileList::json() const {
    const auto quoted = [](const std::string& text) { return nlohmann::json(text).dump(); };
    std::string all = "{\"version\": " + quoted(version) + ", \"files\": [";
    // The first entry gets a line break and later ones a comma too, so no comma trails. The map is
    // sorted, so equal lists give equal text.
    for (std::string_view separator = "\n"; const auto& [path, content] : files) {
        all.append(separator).append("{\"path\": " + quoted(path));
        all += ", \"size\": " + std::to_string(content.size) + ", \"sha256\": " + quoted(content.sha256) + "}";
        separator = ",\n";
    }
    return all + "]}";
}

bool FileList::isOlderThan(const FileList& other) const {
    std::vector<u64> mine = numbersIn(version), others = numbersIn(other.version);
    if (mine.empty()) return false;
    const std::size_t count = std::max(mine.size(), others.size()); // so that 2 and 2.0 are equal
    mine.resize(count);
    others.resize(count);
    // Compares number by number from the left: {1, 9} comes before {1, 10}. If the other version
    // has no numbers, it counts as zeros, and nothing is older than that.
    return mine < others;
}

bool FileList::has(std::string_view path, const Content& content) const {
    const auto at = files.find(path);
    return at != files.end() && at->second == content;
}
