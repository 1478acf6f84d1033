#pragma once

#include "engine/component/Page.h"

namespace gallery {

// Shows every control in every state. Only development builds register it, as "gallery".
class Gallery final : public Q8Dialog, public One<Gallery> {
public:
    Gallery();

private:
    std::vector<std::unique_ptr<Page>> pages;
};

}
