#include "ui/instances/guild/install.h"

#include "engine/component/Q8UIManager.h"
#include "ui/instances/guild/guildInstances.h"

namespace instances {

void installGuildInstances() {
    Q8UIManager& dialogs = Q8UIManager::getme();
    dialogs.add<GuildShouhu>("GuildShouhu");
    dialogs.add<GuildMiJing>("GuildMiJing");
    dialogs.add<GuildMiJingXinxi>("GuildMiJingXinxi", {.layer = Layer::panels});
}

}
