/*
 * The audit starts with the names of all pictures in the "ui_" atlases and strikes those that the
 * layouts refer to. What is left at the end is reported as unused, together with atlases that a
 * layout names but no pack contains. A layout strikes pictures only in its own atlas.
 */
#include "game/social/chat/layoutAudit.h"

#include "engine/component/Layout.h"
#include "engine/component/Skin.h"
#include "engine/display/Pack.h"
#include "engine/runtime/Files.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/codepage.h"
#include "engine/runtime/log.h"
#include "engine/runtime/text.h"

#include <map>
#include <set>

namespace social {

namespace {

using PictureNames = std::set<std::string>;

// Reads the packs without loading their textures, which would stay in memory.
std::map<std::string, PictureNames> picturesByAtlas() {
    const Folder& assets = Files::getme().assets;
    std::map<std::string, PictureNames> atlases;
    for (const std::string& path : assets.list(SystemUtil::platformAsset("textures/"))) {
        if (!path.ends_with(".vmpk")) continue;
        guarded(path, [&] {
            const Pack pack{assets.load(path).value()};
            // Entries of the same name in several packs are merged into one set.
            for (const Pack::Entry& entry : pack.entries())
                if (entry.name.starts_with("ui_"))
                    for (const PackedPicture& picture : entry.pictures) atlases[entry.name].insert(picture.name);
        });
    }
    return atlases;
}

void strikeFirstPicture(PictureNames& unused, const LayoutItem& item, std::string_view nameKey, std::string_view indexKey) {
    const Skin skin{item.text(nameKey), item.text(indexKey)};
    // A stretching skin is one picture under its plain name. Otherwise the name gets an index: `a`
    // with "0,1" tries `a_0`, then `a_1`, and stops at the first that it can erase.
    if (skin.stretches()) {
        unused.erase(skin.name);
        return;
    }
    for (const std::string& index : Fields<','>{skin.star})
        if (unused.erase(skin.name + '_' + index) > 0) return;
}

void strikePictures(PictureNames& unused, const LayoutItem& item) {
    const std::string type = item.text("type");
    // Each item may have a background, and some types have one more picture under keys of their
    // own. Children are visited too, so one call on the frame covers the whole tree.
    strikeFirstPicture(unused, item, "bgimageurl", "bgimageidx");
    if (type == "button" || type == "tabbutton") strikeFirstPicture(unused, item, "frontimage", "frontimageidx");
    else if (type == "joystick") strikeFirstPicture(unused, item, "joybtnimage", "joybtnimageidx");
    else if (type == "sliderbar") strikeFirstPicture(unused, item, "scrollbtnurl", "scrollbtnidx");
    for (const LayoutItem* child : item.children) strikePictures(unused, *child);
}

}

void auditLayouts() {
    std::map<std::string, PictureNames> unused = picturesByAtlas();
    std::string report;
    for (const std::string& path : Files::getme().assets.list("assets/ui/")) {
        guarded(path, [&] {
            const auto layout = Layout::load(std::filesystem::path{path}.stem().string());
            const std::string atlas = layout->frame.text("atlas");
            // `find` doesn't insert, so an unknown atlas isn't added to the map.
            const auto pictures = unused.find(atlas);
            if (pictures == unused.end()) {
                if (!atlas.empty()) report += "UI:未找到 " + atlas + '\n';
                // Leaves only this layout's function, and the loop goes on with the next path.
                return;
            }
            strikeFirstPicture(pictures->second, layout->frame, "closebtnimage", "closebtnimageiedx");
            // The title is given as a complete picture name, so it needs no index. Erasing a name
            // that is absent does nothing.
            pictures->second.erase(layout->frame.text("titleimage"));
            strikePictures(pictures->second, layout->frame);
        });
    }
    // An atlas that no layout names still has its full set here, so all its pictures are listed.
    for (const auto& [atlas, pictures] : unused)
        for (const std::string& picture : pictures) report += "资源未调用:" + atlas + ' ' + picture + '\n';
    Files::getme().data.write("uifiles.txt", asBytes(toGB2312(report)));
}

}
