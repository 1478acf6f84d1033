// shot NAME FILE.png: a picture of a registered dialog as a player would meet it, with the sample server's data.

#include "app/TestClient.h"
#include "engine/display/TestPicture.h"
#include "game/map/MapLoader.h"
#include "game/script/LuaScript.h"
#include "server/Realm.h"

#include <iostream>

namespace {

Progress whereToMeet(std::string_view name) {
    const DialogEntry* entry = Q8UIManager::getme().entry(name);
    switch (entry ? entry->rules.metAt : MetAt::game) {
    case MetAt::login: return PROG_LOGIN;
    case MetAt::roleList: return PROG_SELCHAR;
    case MetAt::loading: return PROG_LOADMAP;
    default: return PROG_GAME;
    }
}

Q8Dialog& dialogNamed(const std::string& name) {
    if (Q8Dialog* dialog = Q8UIManager::getme().creategetmeDialog(name)) return *dialog;
    std::string known;
    for (const DialogEntry& entry : Q8UIManager::getme().entries()) known += ' ' + entry.name;
    throw std::runtime_error("no dialog is named " + name + "; there are:" + known);
}

void shoot(const std::string& name, const std::filesystem::path& file) {
    TestClient game{PROG_LOGIN, TestClient::sampleServer};
    const Progress progress = whereToMeet(name);
    game.goOnTo(progress);
    if (progress == PROG_LOADMAP) {
        game.realm().scenario.delay = 1h; // or the map would be there before the picture is taken
        MapLoader::getme().loading("加载地图资源:", 0.62f);
    }
    for (Q8Dialog* other : dialogsOnScreen())
        if (progress != PROG_GAME && other->DialogName() != name) other->hide();

    dialogNamed(name).show();
    request("Shot", name);
    game.pass(900ms);
    const TestPicture screen;
    game.passUntil(picturesHaveArrived);
    screen.save(file);
}

}

int main(int count, char** words) try {
    if (count != 3) throw std::invalid_argument("usage: shot NAME FILE.png");
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    shoot(words[1], words[2]);
} catch (const std::exception& error) {
    std::cerr << "shot: " << error.what() << '\n';
    return 1;
}
