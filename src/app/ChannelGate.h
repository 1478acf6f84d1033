#pragma once

#include "app/Backdrop.h"
#include "launcher/nativeAnimation.h"

#include <optional>

// Delays the login screen until the SDK of the phone's distribution channel is ready. A desktop has none, so `pass` is called at once.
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
