#pragma once

#include "engine/component/Page.h"
#include "ui/widgets/InnerPanel.h"

namespace instances {

// The server's offer to end the run immediately, for gold.
class FastFinish final : public Page {
public:
    explicit FastFinish(Q8Dialog&);

private:
    void offer(const Json&);

    InnerPanel panel{*this, 128, {130}};
    Q8Label& words = get<Q8Label>(131).wrap();
};

}
