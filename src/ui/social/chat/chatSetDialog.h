#pragma once

#include "engine/component/Q8Dialog.h"

namespace social {

// Chooses the channels whose voice messages play automatically.
class chatSetDialog final : public Q8Dialog {
public:
    chatSetDialog();

private:
    void showSettings();
};

}
