/*
 * Keeps the stack of clients and the order in which a client's objects end. Each client remembers
 * the one before it, so the newest is current and clients must be destroyed in reverse order of
 * creation.
 */
#include "engine/runtime/Client.h"

#include <algorithm>

namespace {
Client* newest = nullptr;
}

Client::Client() : before(std::exchange(newest, this)) {}

Client::~Client() {
    // The objects end while this client is still the current one, so their destructors can still
    // reach other singletons.
    end(Lifetime::run);
    newest = before;
}

Client& Client::current() {
    if (!newest) throw std::logic_error("there is no client yet");
    return *newest;
}

void Client::end(Lifetime lifetime) {
    ending(lifetime);
    // Counts down from the shortest lifetime: role ends 3, 2, 1, but map starts at 2 and so skips
    // the dialogs.
    for (int ends = int(lifetime == Lifetime::map ? Lifetime::map : Lifetime::dialog); ends >= int(lifetime); --ends) {
        // Searches again each time, because a destructor may release or create other objects.
        for (;;) {
            const auto last = std::find_if(held.rbegin(), held.rend(), [&](const Held& h) { return int(h.lifetime) == ends; });
            if (last == held.rend()) break;
            release(last->slot);
        }
    }
}

Client::Erased Client::release(std::size_t index) {
    const auto at = std::find_if(held.begin(), held.end(), [&](const Held& h) { return h.slot == index; });
    if (at == held.end()) return {nullptr, [](void*) {}};
    // The object leaves both tables before anyone destroys it, so a lookup from its destructor
    // finds nothing.
    Erased object = std::move(at->object);
    held.erase(at);
    slot(index).object = nullptr;
    return object;
}

Client::Erased Client::release(const void* object) {
    const auto at = std::ranges::find(held, object, [](const Held& h) -> const void* { return h.object.get(); });
    return at == held.end() ? Erased{nullptr, [](void*) {}} : release(at->slot);
}

std::size_t Client::nextIndex() {
    // The numbers are shared by all clients, so a type has the same index in each of them.
    static std::size_t next = 0;
    return next++;
}

Client::Building::Building(Client& client, std::size_t index, const std::type_info& type) : client(client), index(index) {
    // If this throws, the destructor doesn't run, so the mark of the construction still under way
    // stays set.
    if (std::exchange(client.slot(index).building, true))
        throw std::logic_error(std::string{type.name()} + " was asked for while it is being built");
}
