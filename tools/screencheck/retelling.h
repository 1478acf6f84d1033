#pragma once

#include "screencheck/Meeting.h"

namespace screencheck {

// Makes choices in the view as it stands, and lets the server tell its data once more. Nothing that shows may change.
void tellAgain(Meeting&);

}
