#pragma once

#include "engine/component/Rows.h"
#include "ui/instances/valley/Bobbing.h"
#include "ui/widgets/SingleOrder.h"
#include "ui/widgets/SlidingEntry.h"

namespace instances {

// The entry to the valley.
class DravelGuDialog final : public SlidingEntry {
public:
    DravelGuDialog();

private:
    void fill(const Json&);
};

// Shown after the valley: the experience won and lost, and a row for each multiple of the experience that the player can claim.
class DravelGuJieShu final : public SlidingEntry, public One<DravelGuJieShu> {
public:
    DravelGuJieShu();

private:
    void onHide() override { Close(); }
    void fill(const Json&);
    void addRow(int multiple, i64 experience, i64 price);
    void pointAt(Row&);
    void removePointer();
    void finish();

    SingleOrder claiming; // only one of the rows can be claimed
    Rows<> rows;
    Q8Panel& pointer = get<Q8Panel>(52);
    Bobbing bobbing{get<Q8Panel>(53)};
};

}
