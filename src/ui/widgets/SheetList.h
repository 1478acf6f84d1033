#pragma once

#include "engine/component/Q8ListBox.h"

// Fills a layout's touch sheet and scrolls in its place, since a list handles only the rows in view.
class SheetList final : public Q8ListBox {
public:
    explicit SheetList(Q8TouchSheet& sheet) {
        setSize(sheet.width(), sheet.height());
        sheet.setMoveEnable(false);
        sheet.addChild(*this);
    }
};
