#pragma once

#include "screencheck/runApart.h"

class DisplayObject;

namespace screencheck {

// These inspect an object on the stage, such as a dialog or a tip, with all its contents.

void inspectTexts(DisplayObject& top, Report&);  // reports the kinds cut, spills, small, overlaps, unfilled
void inspectTaps(DisplayObject& top, Report&);   // reports the kinds offstage, covered
void inspectPlaces(DisplayObject& top, Report&); // reports the kind unset
void inspectPictures(DisplayObject& top);        // adds missing pictures to MissedPictures

}
