#pragma once

#include "launcher/nativeAnimation.h"

#include <optional>

// Puts on the screen what the login flow and the map loader have to tell: neither knows a screen.
class Announcer {
public:
    Announcer();

    bool busy() const { return busyBox.has_value(); }

private:
    void stageNotice(std::string_view);
    void mapFailed(std::string_view);

    std::optional<nativeAnimation> busyBox;
    std::optional<Scope> untilProgress; // of a question that the next change of progress makes pointless
    Scope scope;
};
