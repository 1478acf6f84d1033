#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Rows.h"

namespace quests {

// The teleporter whose destinations the server sends. It shares its layout with `transfermanDialog`.
class TransfermMapDialog final : public Q8Dialog {
public:
    TransfermMapDialog();

private:
    enum Group { upper = 1, listed, lower };
    using FourButtons = std::array<int, 4>;

    void fill(const Json&);
    void fillFixed(Group, const FourButtons&, const Json& entries);
    void fillList(const std::vector<Json>& entries);
    void offer(Q8Button&, Group, int index, const Json& entry);
    void choose(Group, int index, bool isOpen);

    Q8TouchSheet& sheet = get<Q8TouchSheet>(21);
    Rows<> rows{sheet, get<Q8Panel>(19), {.at = {0, 0}, .pitch = {0, 82}}};
};

}
