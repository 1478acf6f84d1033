#include "kit.h"

namespace {
const Painter paintsPanels{kit::panels};
const Painter paintsButtons{kit::buttons};
const Painter paintsControls{kit::controls};
const Painter paintsNumbers{kit::numbers};
const Painter paintsIcons{kit::icons};
}
