#pragma once

#include "app/Backdrop.h"
#include "launcher/nativeAnimation.h"

#include <optional>

// Calls `pass` when `channelSdk` is ready. On a desktop, that is immediately.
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
