#pragma once

#include "engine/runtime/Client.h"

#include <memory>
#include <vector>

// Keeps closed objects until the end of the frame, because one of their callbacks may still be running.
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
