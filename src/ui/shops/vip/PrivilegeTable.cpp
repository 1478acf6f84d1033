#include "ui/shops/vip/PrivilegeTable.h"

#include "engine/config/BdfManager.h"

namespace shops {

namespace {

struct PrivilegeColumn {
    int heading, value; // labels
    Point tick;
};
constexpr PrivilegeColumn privilegeColumns[] = {{56, 97, {386, 10}}, {57, 98, {666, 10}}, {59, 99, {920, 10}}};

// The level's privileges begin at element 1. Level 0 has the names of their pictures instead.
Fields<','> privilegesOf(int level) { return Fields<','>{text("vipprivilge", level)}; }

}

void PrivilegeTable::Line::addTick(Point at) {
    Q8Panel& tick = ticks.emplace_back();
    addChild(tick);
    tick.setPosition(at);
    tick.setBgImage("vip_tqg", "1");
}

void PrivilegeTable::show(int ownLevel) {
    constexpr int ownLevelMark = 228;
    const Fields<','> pictures = privilegesOf(0);
    rows.clear();
    for (std::size_t i = 1; i < pictures.size(); ++i) {
        Line& line = rows.add();
        line.touchable = false;
        line.get<Q8Panel>(116).setVisible(i == 1 || i + 1 == pictures.size());
        line.get<Q8Panel>(109).addChild(line.picture);
        line.picture.setPosition(20, 21);
        line.picture.setBgImage(pictures[i], "1");
    }

    int level = std::clamp(ownLevel, 1, topVipLevel + 1 - int(std::size(privilegeColumns)));
    for (const PrivilegeColumn& column : privilegeColumns) {
        const std::string mark = level == ownLevel ? '(' + text("system", ownLevelMark) + ')' : "";
        dialog.get<Q8Label>(column.heading).setText("VIP" + toText(level) + mark);
        const Fields<','> values = privilegesOf(level++);
        for (std::size_t row = 0; row < rows.size(); ++row) {
            const std::string& value = values[row + 1];
            if (value == "√") rows[row].addTick(column.tick);
            else rows[row].get<Q8Label>(column.value).setText(value);
        }
    }
}

}
