/*
 * Routes the server's "HeroDialog" messages to `Heroes::takeStates`, with the first part of the
 * message parsed as JSON.
 */
#include "game/hero/models.h"

#include "game/hero/Heroes.h"
#include "game/script/DialogCommands.h"

namespace hero {

void installModels() {
    DialogCommands::getme().claim({.name = "HeroDialog", .code = "30", .early = true},
                                  [](const ScriptMsg& message) { Heroes::getme().takeStates(Json::parse(message.first())); });
}

}
