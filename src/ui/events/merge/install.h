/*
 * Declares the call that registers the merge dialog and its hints.
 */
#pragma once

namespace events {

void installMerge();

}
