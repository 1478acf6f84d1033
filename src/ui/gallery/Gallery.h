#pragma once

#include "engine/component/Page.h"

namespace gallery {

// Samples of the game's controls in their different states. Only development builds register this dialog.
class Gallery final : public Q8Dialog, public One<Gallery> {
public:
    Gallery();

private:
    std::vector<std::unique_ptr<Page>> pages;
};

}
