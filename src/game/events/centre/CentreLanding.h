#pragma once

#include "game/hints/IconTip.h"

namespace events {

// The tab with which the activity centre opens: one with a hint (a dot on the tab), whatever the hint's state. The tabs are named by the codes
// of their hints: "xshd" the limited-time activities, "rchd" the daily tasks, "clfb" the material dungeons, "hyd" the activeness.
struct CentreLanding {
    std::string_view passed; // this tab is pressed first, so the server is asked for its page too
    std::string_view page;

    static CentreLanding of(const hints::Hints&);
    bool operator==(const CentreLanding&) const = default;
};

}
