/*
 * Declares the call that runs the event groups' own installers.
 */
#pragma once

namespace events {

void install();

}
