/*
 * Finds dialogs by registered name or class and acts on those that exist. `registry` describes
 * what can be opened, while `dialogs` lists what exists. Opening by name goes through `entry` to
 * the entry's `getme`, which creates the dialog if needed; plain lookups use `live`, which
 * doesn't. The update and closing functions walk `dialogs`, and the free functions at the end give
 * other screens access by name alone.
 */
#include "engine/component/Q8UIManager.h"

#include "engine/display/Stage.h"
#include "engine/runtime/Leftovers.h"
#include "engine/runtime/log.h"

#include <ranges>

Q8UIManager::Q8UIManager() {
    scope.listen(Client::current().ending, [this](Lifetime lifetime) {
        // The end of a map leaves the dialogs open.
        if (lifetime == Lifetime::map) return;
        closeAll();
        if (lifetime == Lifetime::run) Leftovers::getme().sweep(); // destroys the closed dialogs now, since no further frame will
    });
}

void Q8UIManager::add(DialogEntry added) {
    // `entry` returns the first match, so a second registration of a name or class would stay
    // hidden behind the first.
    if (entry(added.name) || entry(added.type)) throw std::logic_error("the dialog " + added.name + " is registered twice");
    // Appending to a deque doesn't move its elements, so pointers returned by `entry` stay valid.
    registry.push_back(std::move(added));
}

void Q8UIManager::install(std::string feature, void (*registerAll)()) {
    // `registerAll` takes no argument; the public `add` reads the feature from this field, so it
    // must be set before the call.
    installing = std::move(feature);
    registerAll();
    installing.clear();
}

const DialogEntry* Q8UIManager::entry(std::string_view name) const {
    const auto at = std::ranges::find(registry, name, &DialogEntry::name);
    return at == registry.end() ? nullptr : &*at;
}

const DialogEntry* Q8UIManager::entry(std::type_index type) const {
    const auto at = std::ranges::find(registry, type, &DialogEntry::type);
    return at == registry.end() ? nullptr : &*at;
}

// If "bag" lists the page "recycle", then "recycle" gives "bag". Without a match the result is the
// caller's own view, so it lives no longer than the caller's string.
std::string_view Q8UIManager::windowOf(std::string_view name) const {
    const auto at = std::ranges::find_if(
        registry, [name](const DialogEntry& each) { return std::ranges::count(each.rules.pages, name) > 0; });
    return at == registry.end() ? name : at->name;
}

Q8Dialog* Q8UIManager::findDialog(std::string_view name) const {
    const DialogEntry* registered = entry(name);
    return registered ? registered->live() : nullptr;
}

Q8Dialog* Q8UIManager::creategetmeDialog(std::string_view name) {
    const DialogEntry* registered = entry(name);
    return registered ? &registered->getme() : nullptr;
}

std::vector<Q8Dialog*> Q8UIManager::liveDialogs() const {
    std::vector<Q8Dialog*> open = dialogs;
    std::erase_if(open, [](const Q8Dialog* dialog) { return dialog->closed(); });
    return open;
}

std::vector<Q8Dialog*> Q8UIManager::shownDialogs(Layer layer) {
    std::vector<Q8Dialog*> shown;
    for (DisplayObject* child : root(layer).children())
        if (auto* dialog = dynamic_cast<Q8Dialog*>(child); dialog && dialog->visible()) shown.push_back(dialog);
    return shown;
}

Container& Q8UIManager::root(Layer layer) {
    Stage& stage = Stage::getme();
    // The comparison relies on the order of the enumerators: `loading` and whatever follows it
    // share one root.
    return layer >= Layer::loading ? stage.LoadMapUI : layer == Layer::over ? stage.OverUIRoot : stage.UIRoot;
}

void Q8UIManager::updateDialogs() {
    // Iterates by index, because `update` may open dialogs.
    for (std::size_t i = 0; i < dialogs.size(); ++i) {
        Q8Dialog& dialog = *dialogs[i];
        if (dialog.closed()) dialog.retire(); // needed if it has closed in its constructor, before the Client owned it
        else guarded(dialog.xmlName, [&] { dialog.update(); });
    }
}

void Q8UIManager::closeIdleDialogs() {
    constexpr Milliseconds idleAge = 10s;
    const Milliseconds now = Clock::getme().now();
    for (std::size_t i = 0; i < dialogs.size(); ++i) {
        Q8Dialog& dialog = *dialogs[i];
        // The age counts from creation, not from hiding: a dialog shown for a minute and then
        // hidden is closed by the next call.
        if (dialog.visible() || now - dialog.cretTime <= idleAge) continue;
        // A dialog without a registry entry has no `keep` rule, so it is closed too.
        if (const DialogEntry* registered = dialog.entry(); !registered || !registered->rules.keep) dialog.Close();
    }
}

void Q8UIManager::closeAll() {
    // Works on a copy, so the loop doesn't depend on what closing does to `dialogs`. The newest
    // closes first.
    const std::vector<Q8Dialog*> open = liveDialogs();
    for (Q8Dialog* dialog : std::views::reverse(open)) dialog->Close();
}

bool openDialog(std::string_view name, const Wish& wish) {
    Q8Dialog* dialog = Q8UIManager::getme().creategetmeDialog(name);
    if (dialog) dialog->open(wish);
    return dialog != nullptr;
}

void closeDialog(std::string_view name) {
    if (Q8Dialog* dialog = Q8UIManager::getme().findDialog(name)) dialog->Close();
}

bool dialogIsShown(std::string_view name, std::string_view page) {
    // Uses the lookup that never creates, so asking about a dialog doesn't bring it into
    // existence.
    const Q8Dialog* dialog = Q8UIManager::getme().findDialog(name);
    return dialog && dialog->visible() && (page.empty() || dialog->showsPage(page));
}
