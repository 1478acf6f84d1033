#pragma once

#include "screencheck/Meeting.h"

namespace screencheck {

// Opens the dialog anew, up to the tab that shows, while the server's answers are held back, and taps each control. Nobody can know yet what an
// order costs, so none may go out; nor may a tap be refused for what the client doesn't know.
void tapBeforeAnswers(Meeting&);

}
