#pragma once

#include "game/hints/IconTip.h"

namespace events {

// Which tabs the activity centre presses when it opens: first `passed`, then `page`, which stays open. The hints decide. Tabs are
// named by the codes of their hints: "xshd" the limited-time activities, "rchd" the daily tasks, "clfb" the material dungeons,
// "hyd" the activeness.
struct CentreLanding {
    std::string_view passed, page;

    static CentreLanding of(const hints::Hints&);
    bool operator==(const CentreLanding&) const = default;
};

}
