#pragma once

#include "engine/component/Q8Dialog.h"
#include "engine/network/wire.h"

namespace items {

// Asks before an experience item replaces the buff of another item. The wish's argument is the new item's id.
class jingyanTip final : public Q8Dialog {
public:
    jingyanTip();

private:
    void onWish(const Wish&) override;

    Q8Label& question = get<Q8Label>(3);
    Id64 pending;
};

}
