#pragma once

namespace social {

// Writes "uifiles.txt" into the data folder: the layouts whose atlas is missing, and the pictures of the "ui_" atlases that no
// layout names.
void auditLayouts();

}
