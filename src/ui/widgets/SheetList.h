#pragma once

#include "engine/component/Q8ListBox.h"

// Puts a list into a layout's touch sheet. The list scrolls instead of the sheet, because a list draws only the rows in view.
class SheetList final : public Q8ListBox {
public:
    explicit SheetList(Q8TouchSheet& sheet) {
        setSize(sheet.width(), sheet.height());
        sheet.setMoveEnable(false);
        sheet.addChild(*this);
    }
};
