#pragma once

#include "engine/component/Q8Dialog.h"
#include "ui/widgets/RewardRow.h"

namespace events {

// The gift for reaching a level. The dialog claims it after five seconds, or at a tap.
class DengJiLiBao final : public Q8Dialog {
public:
    DengJiLiBao();

    // Suggests putting on the gift's items. The dialog has already closed when the server sends their ids.
    static void offerItems(const Json& ids);

private:
    void present(const Json&);
    void claim();
    void onHide() override { Close(); }

    Q8Label& title = get<Q8Label>(2);
    RewardRow gifts{get<Q8Panel>(3), {.pitch = {itembox::side, 0}, .limit = 6, .framed = true}};
    Timer selfClaim;
};

}
