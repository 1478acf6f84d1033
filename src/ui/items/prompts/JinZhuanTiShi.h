#pragma once

#include "engine/component/Q8Dialog.h"

namespace items {

// The server shows this dialog when the player uses a gold brick.
class JinZhuanTiShi final : public Q8Dialog {
public:
    JinZhuanTiShi();

private:
    void openVip();
};

}
