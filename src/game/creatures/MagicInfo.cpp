#include "game/creatures/MagicInfo.h"

#include <algorithm>

namespace {

template <class Row> std::vector<Row> readSection(const std::string& name) {
    return readRows<Row>("magicinfo/" + name, TableFormat::xml);
}

std::vector<stMagicStartInfo> readStarts() {
    auto rows = readSection<stMagicStartInfo>("magicStart");
    const auto found = std::ranges::find(rows, 0, &stMagicStartInfo::id);
    const stMagicStartInfo usual = found == rows.end() ? stMagicStartInfo{} : *found;
    std::erase_if(rows, [](const stMagicStartInfo& row) { return row.id == 0; });
    for (stMagicStartInfo& row : rows) {
        if (row.frame == 0) row.frame = usual.frame;
        if (row.interval == 0) row.interval = usual.interval;
    }
    return rows;
}

}

MagicInfo::MagicInfo()
    : start(readStarts()), last(readSection<stMagicLastInfo>("magicLast")), fly(readSection<stMagicFlyInfo>("magicFly")),
      bomb(readSection<stMagicBombInfo>("magicBomb")), ground(readSection<stMagicGroundInfo>("magicGround")),
      lock(readSection<stMagicLockInfo>("magicLock")) {}

bool MagicInfo::lists(int magic) const {
    return start.find(magic) || last.find(magic) || fly.find(magic) || bomb.find(magic) || ground.find(magic) || lock.find(magic);
}
