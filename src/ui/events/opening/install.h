/*
 * Declares the one call that registers the opening events.
 */
#pragma once

namespace events {

void installOpening();

}
