#pragma once

namespace social {

// Writes "uifiles.txt" into the data folder: the missing atlases of layouts, and the unused pictures of the "ui_" atlases.
void auditLayouts();

}
