/*
 * Gives a painter one picture, a gold caption outlined in brown.
 */
#include "kit.h"

namespace {

Pictures consolePictures() {
    return {kit::caption("ui_console", "consoletitle_1", "控制台", 132, 40, {material::gold, kit::outline::brown})};
}

const Painter paintsConsole{consolePictures};

}
