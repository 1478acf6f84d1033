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

// The lifetimes of singletons, the longest first.
enum class Lifetime {
    run,   // until the program ends
    role,  // until the game returns to the login screen
    map,   // until the player leaves the map
    dialog // until it is closed
};

// Owns all singletons. The program has one Client; a test makes its own, to start from a fresh state.
class Client {
public:
    Client();
    ~Client();
    Client(const Client&) = delete;
    Client& operator=(const Client&) = delete;

    static Client& current();

    // Destroys the objects of this lifetime and of the shorter ones, but `end(Lifetime::map)` keeps the dialogs. Shorter
    // lifetimes end first, and newer objects before older ones.
    void end(Lifetime);
    Signal<Lifetime> ending; // emitted before the first object is destroyed

    template <class T> T* find() const { // doesn't call `slot`, so that getme() can be inlined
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

    // Installs the object of type T, or replaces it, for example by a test's fake. Without a default constructor, T must be
    // installed before `get`.
    template <class T> T& put(std::unique_ptr<T> made) {
        T& object = *made;
        release<T>();
        held.push_back({lifetimeOf<T>(), index<T>(), Erased{made.release(), [](void* p) { delete static_cast<T*>(p); }}});
        slot(index<T>()).object = &object;
        return object;
    }

    using Erased = std::unique_ptr<void, void (*)(void*)>;
    // Unregisters the object and gives its ownership to the caller.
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
    // Throws if a constructor requests the object that it constructs.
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

// The base of a singleton.
template <class T, Lifetime L = Lifetime::dialog> class One {
public:
    static constexpr Lifetime lifetime = L;
    static T& getme() { return Client::current().get<T>(); } // creates it on first use
    static T* live() { return Client::current().find<T>(); } // null if it doesn't exist
};
