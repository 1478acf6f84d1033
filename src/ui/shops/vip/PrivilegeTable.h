#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/component/Rows.h"

namespace shops {

constexpr int topVipLevel = 12;

// The VIP dialog's second tab: the privileges of three successive VIP levels, from the texts "vipprivilge".
class PrivilegeTable {
public:
    explicit PrivilegeTable(Q8Dialog& dialog) : dialog(dialog), rows(dialog.get<Q8TouchSheet>(82), dialog.get<Q8Panel>(83)) {}

    void show(int ownLevel);

private:
    struct Line : Row {
        using Row::Row;
        void addTick(Point at);

        Q8Panel picture;
        std::deque<Q8Panel> ticks;
    };

    Q8Dialog& dialog;
    Rows<Line> rows;
};

}
