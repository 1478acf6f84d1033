#pragma once

#include <string_view>

namespace social {

// The developers' commands, typed into the chat. Returns false for any other text.
bool runLocalCommand(std::string_view typed);

}
