/*
 * Declares the hall's installer, which `events::install` calls with the others.
 */
#pragma once

namespace events {

void installHall();

}
