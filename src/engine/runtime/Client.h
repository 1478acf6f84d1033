#pragma once

#include "engine/runtime/Signal.h"

#include <cstddef>
#include <memory>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

// How long a singleton lives. Ending a lifetime also ends the shorter ones, listed after it, except that dialogs survive the end of a
// map.
enum class Lifetime {
    run,   // until the program ends
    role,  // until the player returns to the login screen or the list of characters
    map,   // until the next map
    dialog // until it is closed
};

// Owns all singletons. The program has one Client; each test makes its own and so starts from a fresh state.
class Client {
public:
    Client();
    ~Client();
    Client(const Client&) = delete;
    Client& operator=(const Client&) = delete;

    static Client& current();

    // Destroys the objects of this lifetime and of the shorter ones: shortest lifetime first, and within each the newest object
    // first. A destructor may therefore use anything that existed when its object was created.
    void end(Lifetime);
    Signal<Lifetime> ending; // emitted before the first object is destroyed

    template <class T> T* find() const { // not through `slot`, whose growing would keep every getme() from being inlined
        const std::size_t at = index<T>();
        return at < slots.size() ? static_cast<T*>(slots[at].object) : nullptr;
    }

    template <class T> T& get() {
        if (T* there = find<T>()) return *there;
        if constexpr (std::is_default_constructible_v<T>) {
            const Building mark{*this, index<T>(), typeid(T)};
            T& made = put(std::make_unique<T>());
            if constexpr (requires { made.onCreated(); }) made.onCreated(); // for set-up that needs the fully constructed object
            return made;
        } else {
            throw std::logic_error(std::string{typeid(T).name()} + " was not handed to the client");
        }
    }

    // Installs an object: the real device at start-up, a fake in a test. It replaces an existing one of that type.
    template <class T> T& put(std::unique_ptr<T> made) {
        T& object = *made;
        release<T>();
        held.push_back({lifetimeOf<T>(), index<T>(), Erased{made.release(), [](void* p) { delete static_cast<T*>(p); }}});
        slot(index<T>()).object = &object;
        return object;
    }

    using Erased = std::unique_ptr<void, void (*)(void*)>;
    // Unregisters the object and passes its ownership to the caller. This lets a dialog close inside its own handler.
    template <class T> Erased release() { return release(index<T>()); }
    Erased release(const void* object); // null when the client doesn't hold it

private:
    template <class T> static constexpr Lifetime lifetimeOf() {
        if constexpr (requires { T::lifetime; }) return T::lifetime;
        else return Lifetime::dialog; // a dialog that is only opened by name needs no `One` base
    }

    struct Slot {
        void* object = nullptr;
        bool building = false;
    };
    struct Held {
        Lifetime lifetime;
        std::size_t slot;
        Erased object;
    };
    // Throws if an object is requested during its own construction, which would create a second one.
    struct Building {
        Client& client;
        std::size_t index;
        Building(Client&, std::size_t index, const std::type_info&);
        ~Building() { client.slot(index).building = false; }
    };

    static std::size_t nextIndex();
    template <class T> static std::size_t index() {
        static const std::size_t mine = nextIndex();
        return mine;
    }
    Slot& slot(std::size_t index) const {
        if (index >= slots.size()) slots.resize(index + 1);
        return slots[index];
    }
    Erased release(std::size_t index);

    mutable std::vector<Slot> slots;
    std::vector<Held> held;
    Client* before;
};

// The base of a singleton: it states the lifetime and provides the two accessors.
template <class T, Lifetime L = Lifetime::dialog> class One {
public:
    static constexpr Lifetime lifetime = L;
    static T& getme() { return Client::current().get<T>(); } // creates it on first use
    static T* live() { return Client::current().find<T>(); } // null if it doesn't exist; never creates it
};
