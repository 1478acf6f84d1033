#pragma once

#include "engine/component/Q8Label.h"

// For a paragraph that the layout aligns: word wrap, and a height that follows the text.
inline Q8Label& growDown(Q8Label& label) {
    label.setWordWrap(true);
    label.setAutoSize(TextField::vertical);
    return label;
}
