#pragma once

#include "engine/runtime/Client.h"

#include <memory>
#include <vector>

// Objects that were closed during this frame. They get no more callbacks, but one may still be running, so they are destroyed at the
// frame's end.
class Leftovers : public One<Leftovers, Lifetime::run> {
public:
    ~Leftovers() { sweep(); }

    void keep(std::shared_ptr<void> closed) { kept.push_back(std::move(closed)); }
    void sweep() {
        while (!kept.empty()) std::exchange(kept, {}).clear(); // a destructor may add more
    }

private:
    std::vector<std::shared_ptr<void>> kept;
};
