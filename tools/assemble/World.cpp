/*
 * Gathers source files by the path they get in an asset folder, then brings that folder up to
 * date. The add methods sort the sources into maps, products() turns the maps into a list of paths
 * with a function that makes each content, and write() runs the functions that are due, on several
 * threads. Plain files are made each time and compared, while packs and JPEGs are skipped if the
 * ledger lists their fingerprint. Everything must be added before write(), since it deletes the
 * files that no product names.
 */
#include "assemble/World.h"

#include "pack/packFiles.h"
#include "pack/readPicture.h"
#include "packmap/mapFiles.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <atomic>
#include <cstdint>
#include <fstream>
#include <future>
#include <set>
#include <sstream>
#include <thread>

namespace fs = std::filesystem;

namespace {
const fs::path assetsFolder = "assets", platformFolder = "assets/res_and";

// The paths are relative to the folder. Links are left out: other tools add them, and `write` must not delete them.
std::set<fs::path> filesIn(const fs::path& folder) {
    std::set<fs::path> files;
    // A missing folder counts as an empty one, so a feature may lack ui/, config/ or pictures.
    if (fs::exists(folder))
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator{folder})
            if (entry.is_regular_file() && !entry.is_symlink()) files.insert(entry.path().lexically_relative(folder));
    return files;
}

// An interrupted run leaves the old file, never half of the new one.
void replaceFile(const fs::path& path, const std::string& content) {
    fs::create_directories(path.parent_path());
    // The new content is written beside the old file, because a rename replaces a file in one step
    // only within one file system.
    const fs::path unfinished = path.string() + ".part";
    // Without the flush, a full disk might show only when the stream closes, after this check.
    if (!(std::ofstream{unfinished, std::ios::binary} << content << std::flush))
        throw std::runtime_error(path.string() + " can't be written");
    fs::rename(unfinished, path);
}

// What lies behind a link in the world isn't the sample's to replace or delete.
void refuseLinks(const fs::path& world, const fs::path& file) {
    // For assets/ui/bag.Xml this tests the world, its assets and its assets/ui, but not the file:
    // a rename replaces a link there and leaves its target alone.
    for (fs::path folder = world; const fs::path& step : file) {
        if (fs::is_symlink(folder)) throw std::runtime_error(folder.string() + " is a link: files behind it would be deleted");
        folder /= step;
    }
}

// emplace keeps an entry that is there already, so the error can name both files.
void claim(std::map<fs::path, fs::path>& taken, const fs::path& name, const fs::path& file) {
    if (const auto [first, isNew] = taken.emplace(name, file); !isNew)
        throw std::runtime_error(name.string() + " exists twice: " + first->second.string() + " and " + file.string());
}

struct PlaceInPack {
    fs::path pack, picture;
};

// Two steps name a pack and its picture: itemicons/one.png lies in assets/res_and/itemicons.vmpk,
// but ui_b/one.png in assets/res_and/textures/ui_b.vmpk.
PlaceInPack placeOf(const fs::path& picture) {
    const std::vector<fs::path> steps{picture.begin(), picture.end()};
    if (steps.size() < 2 || steps.size() > 4) throw std::runtime_error(picture.string() + " names no pack");
    if (steps.size() == 2) {
        const bool isItemPack = steps[0] == "itemicons" || steps[0] == "runeItems" || steps[0] == "grounditem";
        const fs::path folder = isItemPack ? platformFolder : platformFolder / "textures";
        return {folder / (steps[0].string() + ".vmpk"), steps[1]};
    }
    if (steps.size() == 4 && steps[0] / steps[1] == "map/ani") // the only pack folder inside another folder
        return {platformFolder / "map/ani" / (steps[2].string() + ".vmpk"), steps[3]};
    // The first step is a folder, the second a pack, and the rest is the place inside it:
    // magic/magic_1/1/one.png becomes 1/one.png in assets/res_and/magic/magic_1.vmpk. So
    // textures/ui_b/one.png and ui_b/one.png mean the same place, which claim() refuses.
    const fs::path folder = (steps[0] == "icon" ? assetsFolder : platformFolder) / steps[0];
    return {folder / (steps[1].string() + ".vmpk"), picture.lexically_relative(steps[0] / steps[1])};
}

// The map is sorted, so the order in which pictures were added doesn't matter. Names count as well
// as contents, so a renamed picture changes its pack. If another standard library hashes
// differently, the packs are just made again.
std::string fingerprintOf(const std::map<fs::path, fs::path>& pictures) {
    std::string all;
    for (const auto& [name, file] : pictures) all += name.string() + contentOf(file);
    return std::to_string(std::hash<std::string>{}(all));
}

std::string asString(const Bytes& bytes) { return {bytes.begin(), bytes.end()}; }

using Layout = nlohmann::ordered_json;

// A "?" stands for a number that the code must set. If 7777 is still there, tools/screencheck reports it.
void fillRect(Layout& item) {
    if (!item.contains("rect")) return;
    std::string& rect = item["rect"].get_ref<std::string&>();
    // The loop ends because the new text holds no "?". From "0,?,9,9" comes "0,7777,9,9".
    for (std::size_t at; (at = rect.find('?')) != rect.npos;) rect.replace(at, 1, "7777");
}

// The sample's own controls need the highest ids of their layout. Another server's layout may use a lower id for another control.
void checkSampleIds(const Layout& controls) {
    // Starting at 0 means that a marked control without an id, which reads as 0, is refused in any
    // layout. withForeignIds relies on this.
    int highest = 0;
    for (const Layout& control : controls)
        if (!control.contains("sample")) highest = std::max(highest, control.value("id", 0));
    for (const Layout& control : controls)
        if (const int id = control.value("id", 0); control.contains("sample") && id <= highest)
            throw std::runtime_error("control " + std::to_string(id) + " is the sample's own and needs an id above " +
                                     std::to_string(highest));
}

// The try block spans the whole function, so that each error names the file. The [] operator adds
// what is missing, so "{}" passes as a dialog without controls.
Layout readLayout(const fs::path& file) try {
    Layout layout = Layout::parse(contentOf(file));
    Layout& dialog = layout["dialog"];
    fillRect(dialog);
    for (Layout& control : dialog["controls"]) fillRect(control);
    checkSampleIds(dialog["controls"]);
    return layout;
} catch (const std::exception& error) { throw std::runtime_error(file.string() + ": " + error.what()); }

// The new ids must stay the highest, because controls are drawn in the order of their ids.
std::string withForeignIds(Layout layout) {
    constexpr int others = 100'000'000;
    Layout& controls = layout["dialog"]["controls"];
    std::set<int> marked;
    for (const Layout& control : controls)
        if (control.contains("sample")) marked.insert(control["id"].get<int>());
    // Both keys move together: if control 3 is marked, it becomes 100000003, and so does the
    // parentid of its children. A missing key reads as 0, which is never marked, so none is added.
    for (Layout& control : controls)
        for (const char* key : {"id", "parentid"})
            if (const int id = control.value(key, 0); marked.contains(id)) control[key] = others + id;
    return layout.dump();
}

bool isLayout(const fs::path& inWorld) { return inWorld.parent_path() == assetsFolder / "ui"; }

// Each worker takes the next free index until none is left, so a slow piece of work doesn't hold
// up the others. get() passes on a worker's exception. `workers` must be declared after `next`:
// its futures wait when they are destroyed, and the threads still use `next` until then.
void onAllCores(std::size_t count, const std::function<void(std::size_t)>& work) {
    std::atomic<std::size_t> next = 0;
    std::vector<std::future<void>> workers;
    for (unsigned core = 0; core < std::max(1u, std::thread::hardware_concurrency()); ++core)
        workers.push_back(std::async(std::launch::async, [&] {
            for (std::size_t i = next++; i < count; i = next++) work(i);
        }));
    for (std::future<void>& worker : workers) worker.get();
}
}

std::string contentOf(const fs::path& path) {
    std::ifstream file{path, std::ios::binary};
    if (!file) throw std::runtime_error(path.string() + " can't be read");
    std::ostringstream content;
    content << file.rdbuf();
    return content.str();
}

std::string tracesOf(const std::vector<fs::path>& places) {
    std::ostringstream traces;
    const auto add = [&](const fs::path& file) {
        traces << file.string() << ' ' << fs::file_size(file) << ' '
               << std::int64_t(fs::last_write_time(file).time_since_epoch().count()) << '\n';
    };
    // A place that doesn't exist adds no line, so other words of a command line may stand among
    // the places.
    for (const fs::path& place : places)
        if (fs::is_regular_file(place)) add(place);
        else
            for (const fs::path& file : filesIn(place)) add(place / file);
    return traces.str();
}

void World::addAssets(const Path& folder) { addWritten(folder, assetsFolder); }

// Other folders of a feature are left out.
void World::addFeature(const Path& folder) {
    for (const char* part : {"ui", "config"}) addWritten(folder / part, assetsFolder / part);
}

void World::addWritten(const Path& folder, const Path& place) {
    for (const Path& name : filesIn(folder)) {
        const Path file = folder / name, path = place / name;
        const bool isTable = path.parent_path() == assetsFolder / "config";
        // Only tables with a rule are joined, and their text is read now. Other files are read
        // when they are made.
        if (isTable && rules.contains(path.filename())) {
            tables[path].push_back({file, contentOf(file)});
            continue;
        }
        if (isTable && copies.contains(path))
            throw std::runtime_error(file.string() + " can't be joined with " + copies.at(path).string() +
                                     ": name the table's key in sample/tables.txt");
        // The game finds a layout by its name without the ending, so only one file may have that name.
        if (isLayout(path)) claim(layouts, path.stem(), file);
        claim(copies, path, file);
    }
}

void World::addPictures(const Path& folder) {
    for (const Path& picture : filesIn(folder)) {
        // Without its last ending, loose.png.png still ends in .png and becomes the loose file
        // loose.png. From one.png no ending is left, so it belongs in a pack.
        const Path asNamed = picture.parent_path() / picture.stem();
        if (asNamed.extension() == ".png") {
            claim(copies, asNamed, folder / picture);
        } else if (asNamed.extension() == ".jpg") {
            claim(jpegs, asNamed, folder / picture);
        } else {
            const PlaceInPack place = placeOf(picture);
            claim(packs[place.pack], place.picture, folder / picture);
        }
    }
}

std::vector<World::Product> World::products() const {
    std::vector<Product> all;
    // The join runs while this list is built, not when `make` is called, so a faulty table stops
    // write() before it changes anything.
    for (const auto& [path, parts] : tables)
        all.push_back({path, [table = joinTable(rules.at(path.filename()), parts)] { return table; }});
    for (const auto& [path, file] : copies)
        all.push_back(
            {path, [file = file, isLayout = isLayout(path)] { return isLayout ? readLayout(file).dump() : contentOf(file); }});
    for (const auto& [path, file] : jpegs)
        all.push_back({path, [file = file] { return asString(jpegFile(readPicture(file), 1)); }, fingerprintOf({{path, file}})});
    for (const auto& [path, pictures] : packs) {
        const std::string name = path.stem();
        // True for a pack like blood.vmpk if blood.png is its only picture.
        const bool alone = pictures.size() == 1 && pictures.contains(name + ".png");
        all.push_back(
            {path, [name, alone, files = pictures] { return asString(packFiles(name, files, alone)); }, fingerprintOf(pictures)});
    }
    return all;
}

std::vector<World::Path> World::write(const Path& folder, const Path& ledger) const {
    const std::vector<Product> all = products();
    // All paths are checked before the first change, so a link stops the run with nothing deleted.
    for (const Product& product : all) refuseLinks(folder, product.path);
    // The brackets and the line's end make the search below match whole entries only.
    const auto entryOf = [](const Product& product) { return "[" + product.fingerprint + " " + product.path.string() + "]\n"; };
    const std::string oldEntries = fs::exists(ledger) ? contentOf(ledger) : "";
    std::set<Path> strays = filesIn(folder);
    std::vector<const Product*> due;
    std::string keptEntries, newEntries;
    for (const Product& product : all) {
        // Erasing tells whether the file exists and also takes it off the strays, so in the end
        // only files without a product are left there.
        const bool exists = strays.erase(product.path) > 0;
        // Products without a fingerprint are never listed in the ledger, so they are due in every
        // run.
        const bool kept = exists && oldEntries.find(entryOf(product)) != std::string::npos;
        if (!kept) due.push_back(&product);
        if (!product.fingerprint.empty()) (kept ? keptEntries : newEntries) += entryOf(product);
    }
    for (const Path& stray : strays) fs::remove(folder / stray);

    // If this run fails, the ledger must not list a pack that has been replaced.
    replaceFile(ledger, keptEntries);
    // Each worker writes only its own slot and needs no lock. A slot stays empty if the file had
    // the right content already.
    std::vector<Path> changed(due.size());
    onAllCores(due.size(), [&](std::size_t i) {
        const Path file = folder / due[i]->path;
        const std::string content = due[i]->make();
        if (due[i]->fingerprint.empty() && fs::exists(file) && contentOf(file) == content) return;
        replaceFile(file, content);
        changed[i] = due[i]->path;
    });
    // Reached only if no worker threw, so the new entries stand for packs that are in place.
    replaceFile(ledger, keptEntries + newEntries);

    std::erase(changed, Path{});
    changed.insert(changed.end(), strays.begin(), strays.end());
    return changed;
}

void World::writeForeign(const Path& folder, const Path& world) const {
    const Path layoutFolder = folder / assetsFolder / "ui";
    // This deletes the links of an earlier run, not what they lead to.
    fs::remove_all(folder);
    for (const auto& [_, file] : layouts) replaceFile(layoutFolder / file.filename(), withForeignIds(readLayout(file)));
    // The layouts come first, so assets/ and its ui/ are real folders by now and get no link. The
    // first round links what lies beside assets/, the second what lies beside ui/.
    for (const Path& part : {Path{}, assetsFolder})
        for (const fs::directory_entry& entry : fs::directory_iterator{world / part})
            if (const Path link = folder / part / entry.path().filename(); !fs::exists(link))
                fs::create_symlink(fs::relative(entry.path(), link.parent_path()), link);
}
