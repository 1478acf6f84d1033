/*
 * Declares the function that registers the maze's dialogs.
 */
#pragma once

namespace instances {

void installMaze();

}
