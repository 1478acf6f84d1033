#include "game/creatures/MagicInfo.h"

#include <algorithm>

namespace {

std::vector<stMagicStartInfo> readStarts() {
    auto rows = readRows<stMagicStartInfo>("magicinfo/magicStart", TableFormat::xml);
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

MagicInfo::MagicInfo() : start(readStarts()), last(readRows<stMagicLastInfo>("magicinfo/magicLast", TableFormat::xml)) {}
