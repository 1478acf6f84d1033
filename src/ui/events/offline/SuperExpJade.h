#pragma once

#include "engine/component/Q8Dialog.h"
#include "ui/widgets/itembox.h"

namespace events {

// Here the player exchanges the `ChosenJade` for a multiple of its experience.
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
    std::optional<items::stItem> jade; // a copy, because `ChosenJade` may change
};

}
