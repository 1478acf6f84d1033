#pragma once

#include "jobs.h"

Jobs creatures(); // everything that walks the map, in every direction and motion
Jobs heroes();    // the login screens' large figures, their portraits and effects, and the loading screen's runner
Pictures marks(); // rings, bars and signs around creatures
