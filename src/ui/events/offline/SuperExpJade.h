#pragma once

#include "engine/component/Q8Dialog.h"
#include "ui/widgets/itembox.h"

namespace events {

// Turns the `ChosenJade` into a multiple of its experience. Opened without code 1, it asks for that code. It ends when it is hidden.
class SuperExpJade final : public Q8Dialog {
public:
    SuperExpJade();

private:
    void onShow() override;
    void onHide() override { Close(); }
    void onClose() override;

    void fill(const Fields<','>& code);
    void showOptions(int usesToday);
    void take(int option);

    itembox cell{get<Q8Panel>(4)};
    std::optional<items::stItem> jade; // the one on screen; another may be chosen meanwhile
};

}
