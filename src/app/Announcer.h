#pragma once

#include "launcher/nativeAnimation.h"

#include <optional>

// Shows the player the messages of the login flow and of the map loader, whose own code uses no dialogs.
class Announcer {
public:
    Announcer();

    bool busy() const { return busyBox.has_value(); }

private:
    void stageNotice(std::string_view);
    void mapFailed(std::string_view);

    std::optional<nativeAnimation> busyBox;
    std::optional<Scope> untilProgress; // owns the question about a failed map, which the next change of progress closes
    Scope scope;
};
