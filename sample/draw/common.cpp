/*
 * Hands the tables of the shared interface pictures to the painting program, through one static
 * Painter for each table.
 */
#include "kit.h"

namespace {

Pictures cellBackground() {
    return {{"ui_base", "icon_1", 82, 82, [](Canvas& c) { kit::cell(c, material::iron, 0); }}};
}

const Painter paintsPanels{kit::panels};
const Painter paintsButtons{kit::buttons};
const Painter paintsControls{kit::controls};
const Painter paintsNumbers{kit::numbers};
const Painter paintsIcons{kit::icons};
const Painter paintsCellBackground{cellBackground};

}
