#pragma once

#include "engine/component/Q8Dialog.h"

namespace social {

// The channels whose voice messages play by themselves. Each change is sent at once.
class chatSetDialog final : public Q8Dialog {
public:
    chatSetDialog();

private:
    void showSettings();
};

}
