#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Rows.h"

namespace instances {

// A link to something that makes the player stronger.
class SLTStrongPanel final : public Row {
public:
    using Row::Row;
    void setValue(const Json& entry, int playerLevel);
};

// Shown after a failed floor: ways to get stronger, from the texts "shilianta".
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
