/*
 * Declares the call that registers the publisher's dialogs with the manager.
 */
#pragma once

namespace events {

void installPublisher();

}
