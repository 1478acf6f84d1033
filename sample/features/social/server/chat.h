/*
 * Declares the function that connects the chat to a realm.
 */
#pragma once

#include "server/Visitor.h"

namespace social::server {

void installChat(Realm&);

}
