#include "controls.h"

#include "Words.h"
#include "app/onScreen.h"
#include "engine/component/Q8TouchSheet.h"
#include "engine/display/Stage.h"
#include "engine/display/TextField.h"
#include "engine/runtime/text.h"

namespace {

using Controls = std::vector<const Q8Component*>;
enum class Reach { ownTexts, allTexts };

void collectTexts(const Container& parent, Reach reach, std::string& texts) {
    for (const DisplayObject* child : parent.children()) {
        if (!child->visible() || child->alpha() <= 0 || (reach == Reach::ownTexts && dynamic_cast<const Q8Component*>(child)))
            continue;
        if (const auto* container = dynamic_cast<const Container*>(child)) collectTexts(*container, reach, texts);
        const auto* field = dynamic_cast<const TextField*>(child);
        if (!field || field->length() == 0) continue;
        if (!texts.empty()) texts += ' ';
        texts += replaceAll(field->shownText(), "\n", " ");
    }
}

std::string ownText(const Q8Component& control) {
    std::string text;
    collectTexts(control, Reach::ownTexts, text);
    return text;
}

void collectShown(const Q8Component& parent, const std::function<bool(const Q8Component&)>& fits, Controls& found) {
    parent.eachControl([&](const Q8Component& each) {
        if (!each.isOnScreen() || each.alpha() <= 0) return;
        if (fits(each)) found.push_back(&each);
        else collectShown(each, fits, found);
    });
}

Controls controlsNamed(const Q8Component& parent, std::string_view name) {
    Controls found;
    if (name == "*") {
        collectShown(
            parent, [](const Q8Component&) { return true; }, found);
    } else if (isNumber(name)) {
        const auto hasId = [id = leadingInt(name)](const Q8Component& each) { return each.ID == id; };
        collectShown(parent, hasId, found);
    } else if (name.size() > 2 && name.front() == '"' && name.back() == '"') {
        const std::string_view text = name.substr(1, name.size() - 2);
        const auto isText = [&](const Q8Component& each) { return ownText(each) == text; };
        const auto holdsText = [&](const Q8Component& each) { return ownText(each).find(text) != text.npos; };
        collectShown(parent, isText, found);
        if (found.empty()) collectShown(parent, holdsText, found);
    } else {
        throw std::invalid_argument(formatText("%s is no id, no text in double quotes and no *", name));
    }
    std::ranges::stable_sort(found, {}, [](const Q8Component* each) {
        const Point middle = each->centreOnStage();
        return std::pair{std::round(middle.y), middle.x};
    });
    return found;
}

// Removes the text up to the first separator outside quotes, and returns what stood before the separator.
std::string_view takeUpTo(char separator, std::string_view& text) {
    std::size_t end = 0;
    for (bool inQuotes = false; end < text.size() && (inQuotes || text[end] != separator); ++end)
        if (text[end] == '"') inQuotes = !inQuotes;
    const std::string_view head = text.substr(0, end);
    text.remove_prefix(std::min(end + 1, text.size()));
    return head;
}

bool isScrolledAway(const Q8Component& control) {
    for (const auto* sheet = control.within<Q8TouchSheet>(); sheet; sheet = sheet->within<Q8TouchSheet>())
        if (!Rect{0, 0, sheet->width(), sheet->height()}.contains(sheet->toLocal(control.centreOnStage()))) return true;
    return false;
}

}

const Q8Dialog& shownDialog(std::string_view name) {
    if (const Q8Dialog* dialog = dialogOnScreen(name)) return *dialog;
    throw std::runtime_error(formatText("%s is not on the screen", name));
}

const Q8Component& shownControl(std::string_view dialogName, std::string_view path) {
    const Q8Component& dialog = shownDialog(dialogName);
    const Q8Component* control = &dialog;
    for (std::string_view rest = path; !rest.empty();) {
        std::string_view part = takeUpTo('/', rest);
        const std::string_view name = takeUpTo('#', part);
        const int place = part.empty() ? 1 : leadingInt(part);

        Controls found = controlsNamed(*control, name);
        while (found.empty() && control != &dialog && name != "*") {
            control = control->host();
            found = controlsNamed(*control, name);
        }
        if (place < 1 || place > std::ssize(found))
            throw std::runtime_error(formatText("%s shows no control %s: %d fit %s", dialogName, path, found.size(), name));
        control = found[std::size_t(place - 1)];
    }
    return *control;
}

Point placeOfControl(std::string_view dialog, std::string_view path) {
    const Q8Component& control = shownControl(dialog, path);
    if (isScrolledAway(control)) throw std::runtime_error(formatText("control %s of %s is scrolled out of view", path, dialog));
    const Point middle = control.centreOnStage();
    if (!Rect{0, 0, stageWidth(), stageHeight()}.contains(middle))
        throw std::runtime_error(formatText("control %s of %s is beyond the stage", path, dialog));
    const DisplayObject* touched = Stage::getme().root.hit(middle);
    if (touched && touched->isWithin(shownDialog(dialog))) return middle;
    throw std::runtime_error(formatText("control %s of %s is covered", path, dialog));
}

std::string shownTexts(const Q8Component& control) {
    std::string texts;
    collectTexts(control, Reach::allTexts, texts);
    return texts;
}
