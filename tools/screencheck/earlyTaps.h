#pragma once

#include "screencheck/Meeting.h"

namespace screencheck {

// Opens the dialog and its tab while the server's answers are held back, and taps each control. No tap may order anything yet,
// because the player doesn't know the price.
void tapBeforeAnswers(Meeting&);

}
