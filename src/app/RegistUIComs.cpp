#include "app/RegistUIComs.h"

#include "engine/component/Q8UIManager.h"
#include "engine/runtime/development.h"
#include "installs.h"

void RegistUIComs::Register() {
    Q8UIManager& features = Q8UIManager::getme();
    features.install("login", login::install);
    features.install("items", items::install);
    features.install("hud", hud::install);
    features.install("combat", combat::install);
    features.install("shops", shops::install);
    features.install("social", social::install);
    features.install("character", character::install);
    features.install("quests", quests::install);
    features.install("equipment", equipment::install);
    features.install("guild", guild::install);
    features.install("instances", instances::install);
    features.install("hero", hero::install);
    features.install("events", events::install);
    features.install("web", web::install);
    if (development::isOn) features.install("gallery", gallery::install);
}
