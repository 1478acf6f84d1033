#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Rows.h"

namespace instances {

// A link to something that makes the player stronger. While the player's level is too low for it, it is grey, and a tap only shows a notice.
class SLTStrongPanel final : public Row {
public:
    using Row::Row;
    void setValue(const Json& entry, int playerLevel);
};

// After a failed floor: ways to get stronger, in groups. They are read from the texts "shilianta".
class ShiLianTaFail final : public Q8Dialog {
public:
    ShiLianTaFail();

private:
    struct Group : Row {
        using Row::Row;
        std::optional<Rows<SLTStrongPanel>> links;
    };
    void addGroup(const Json&);

    Rows<Group> groups;
};

}
