#pragma once

#include "engine/runtime/Client.h"

#include <memory>
#include <vector>

// What has been closed during this frame. It is silent already, but one of its own handlers may still be running, so it is destroyed
// at the frame's end.
class Leftovers : public One<Leftovers, Lifetime::run> {
public:
    ~Leftovers() { sweep(); }

    void keep(std::shared_ptr<void> closed) { kept.push_back(std::move(closed)); }
    void sweep() {
        while (!kept.empty()) std::exchange(kept, {}).clear(); // what goes may leave more behind
    }

private:
    std::vector<std::shared_ptr<void>> kept;
};
