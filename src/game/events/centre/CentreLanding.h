#pragma once

#include "game/hints/IconTip.h"

namespace events {

// The tab with which the activity centre opens, chosen by the hints. Tabs are named by the codes of their hints: "xshd" the
// limited-time activities, "rchd" the daily tasks, "clfb" the material dungeons, "hyd" the activeness.
struct CentreLanding {
    std::string_view passed; // the dialog presses this tab first, and then `page`
    std::string_view page;

    static CentreLanding of(const hints::Hints&);
    bool operator==(const CentreLanding&) const = default;
};

}
