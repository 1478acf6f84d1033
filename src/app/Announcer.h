#pragma once

#include "launcher/nativeAnimation.h"

#include <optional>

// Shows the player the messages of `LoginFlow`, `MapLoader` and `TcpSock`.
class Announcer {
public:
    Announcer();

    bool busy() const { return busyBox.has_value(); }

private:
    void stageNotice(std::string_view);
    void mapFailed(std::string_view);

    std::optional<nativeAnimation> busyBox;
    std::optional<Scope> untilProgress; // closes the question about a failed map when the session's progress changes
    Scope scope;
};
