#pragma once

namespace combat {

// Call it once, at the start. Hits and changes of health then show numbers. An attack that lacks magic points shows a notice.
void listenToHits();

}
