#pragma once

#include "engine/component/Page.h"

namespace instances {

// The server's offer to end the run at once, for gold: the guards that stand, and what the run would bring with them.
class FastFinish final : public Page {
public:
    explicit FastFinish(Q8Dialog&);

private:
    void offer(const Json&);

    Q8Panel& panel = get<Q8Panel>(128);
    Q8Label& words = get<Q8Label>(131).wrap();
};

}
