/*
 * Registers the red packet dialog with the dialog manager under its name.
 */
#include "ui/events/redPackets/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/events/redPackets/RedPacketDialog.h"

namespace events {

void installRedPackets() { Q8UIManager::getme().add<RedPacketDialog>("RedPacketDialog"); }

}
