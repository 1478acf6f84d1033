/*
 * Derives both tabs from the hints, with fixed orders of preference.
 */
#include "game/events/centre/CentreLanding.h"

namespace events {

CentreLanding CentreLanding::of(const hints::Hints& hints) {
    if (hints.entries.empty()) return {"xshd", "xshd"};
    const auto firstHinted = [&hints](std::initializer_list<std::string_view> codes, std::string_view otherwise) {
        for (const std::string_view code : codes)
            if (!hints.about(code).entries.empty()) return code;
        return otherwise;
    };
    const std::string_view passed = firstHinted({"xshd", "rchd", "hyd"}, "clfb");
    // "clfb" can open the page but is passed only as a fallback: "hyd" with "clfb" gives {"hyd",
    // "clfb"}.
    return {passed, firstHinted({"rchd", "clfb", "hyd"}, passed)};
}

}
