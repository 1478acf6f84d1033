#pragma once

#include "app/Backdrop.h"
#include "launcher/nativeAnimation.h"

#include <optional>

// Keeps the game in front of its login screen until the phone's channel is ready. A desktop has none, and passes at once.
class ChannelGate {
public:
    explicit ChannelGate(std::function<void()> pass);

private:
    void startChannel();
    void askPlayer();

    std::optional<Backdrop> scenery;
    std::optional<nativeAnimation> busyBox;
    Scope scope;
};
