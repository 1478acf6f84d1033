#pragma once

namespace RegistUIComs {

// Call it once, at the start. It installs all features, which register their dialogs.
void Register();

}
