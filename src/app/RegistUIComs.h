#pragma once

namespace RegistUIComs {

// Call it once, at the start. It registers all dialogs under the names that servers, guides and links use.
void Register();

}
