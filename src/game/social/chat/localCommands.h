#pragma once

#include <string_view>

namespace social {

// The developers' commands, typed into the chat. Returns false for any other text, such as the server's own "@" commands.
bool runLocalCommand(std::string_view typed);

}
