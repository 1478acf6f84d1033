#pragma once

#include "engine/component/Q8Dialog.h"

namespace items {

// The server shows it when a gold brick is used. It leads to the VIP dialog.
class JinZhuanTiShi final : public Q8Dialog {
public:
    JinZhuanTiShi();

private:
    void openVip();
};

}
