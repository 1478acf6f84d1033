#include "app/onScreen.h"

#include "engine/component/Q8UIManager.h"
#include "engine/display/Stage.h"
#include "game/login/Session.h"
#include "game/map/MapView.h"

namespace {

Q8Component* shownControl(const Q8Component& within, int id) {
    Q8Component* found = nullptr;
    within.eachControl([&](Q8Component& each) {
        if (!found && each.isOnScreen()) found = each.ID == id ? &each : shownControl(each, id);
    });
    return found;
}

}

std::vector<Q8Dialog*> dialogsOnScreen() {
    std::vector<Q8Dialog*> all;
    for (const Layer layer : {Layer::dialogs, Layer::over, Layer::top})
        std::ranges::copy(Q8UIManager::shownDialogs(layer), std::back_inserter(all));
    return all;
}

Q8Dialog* dialogOnScreen(std::string_view name) {
    const std::vector<Q8Dialog*> all = dialogsOnScreen();
    const auto at = std::ranges::find(all, name, &Q8Dialog::DialogName);
    return at == all.end() ? nullptr : *at;
}

std::vector<std::string> namesOfDialogsOnScreen() {
    std::vector<std::string> names;
    for (const Q8Dialog* dialog : dialogsOnScreen()) names.emplace_back(dialog->DialogName());
    return names;
}

bool picturesHaveArrived() {
    return !AssetManager::getme().busy() && (Session::getme().progress() != PROG_GAME || MapView::getme().complete());
}

Point placeToTap(std::string_view name, int id) {
    const Q8Dialog* dialog = dialogOnScreen(name);
    if (!dialog) throw std::runtime_error(formatText("%s is not on the screen", name));
    const Q8Component* aim = shownControl(*dialog, id);
    if (!aim) throw std::runtime_error(formatText("%s shows no control %d", name, id));

    const Point middle = aim->centreOnStage();
    const DisplayObject* touched = Stage::getme().root.hit(middle);
    if (touched && touched->isWithin(*dialog)) return middle;
    throw std::runtime_error(formatText("control %d of %s is covered", id, name));
}
