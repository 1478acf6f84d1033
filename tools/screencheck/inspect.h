#pragma once

#include "screencheck/runApart.h"

class DisplayObject;

namespace screencheck {

// Each inspects an object on the stage, such as a dialog or a tip, with all that it shows.

void inspectTexts(DisplayObject& top, Report&);  // reports the kinds cut, spills, small, overlaps, unfilled
void inspectTaps(DisplayObject& top, Report&);   // reports the kinds offstage, covered
void inspectPlaces(DisplayObject& top, Report&); // reports the kind unset
void inspectPictures(DisplayObject& top);        // adds missing pictures to MissedPictures, also an animation's later ones

}
