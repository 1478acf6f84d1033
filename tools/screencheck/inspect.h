#pragma once

#include "screencheck/runApart.h"

class DisplayObject;

namespace screencheck {

// Each looks at one thing on the stage, a dialog or a tip for instance, and at all that it shows.

void inspectTexts(DisplayObject& top, Report&);  // cut, spills, small, overlaps, unfilled
void inspectTaps(DisplayObject& top, Report&);   // offstage, covered
void inspectPlaces(DisplayObject& top, Report&); // unset
void inspectPictures(
    DisplayObject& top); // tells MissedPictures what it cannot know by itself, such as the later frames of animations

}
