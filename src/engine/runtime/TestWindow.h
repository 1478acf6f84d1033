#pragma once

#include "engine/runtime/Window.h"

#include <optional>

// Records the calls.
class TestWindow final : public Window {
public:
    struct Area {
        int x, y, width, height;
        bool operator==(const Area&) const = default;
    };
    Pointer pointer = Pointer::arrow;
    std::optional<Area> typing;
    std::string copied;
    std::vector<std::string> browsed;
    int shown = 0;
    bool minimised = false;

    void poll() override {}
    void show() override { ++shown; }
    bool isMinimised() const override { return minimised; }
    bool isUpsideDown() const override { return false; }
    void setIcon(int, int, std::span<const std::uint8_t>) override {}
    void setPointer(Pointer shape) override { pointer = shape; }
    void startText(int x, int y, int width, int height) override { typing = {x, y, width, height}; }
    void stopText() override { typing.reset(); }
    std::string clipboard() const override { return copied; }
    void setClipboard(const std::string& text) override { copied = text; }

private:
    void openAddress(const std::string& address) override { browsed.push_back(address); }
};
