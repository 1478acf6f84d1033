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

// How long a thing that exists once lives. A lifetime ends together with all that stand behind it in this list, but that dialogs
// outlive maps.
enum class Lifetime {
    run,   // with the program
    role,  // until the way back to the login screen or the role list
    map,   // until the next map
    dialog // until it is closed
};

// Owns everything that exists once. The program has one client; a test makes its own and gets a fresh world.
class Client {
public:
    Client();
    ~Client();
    Client(const Client&) = delete;
    Client& operator=(const Client&) = delete;

    static Client& current();

    // Ends a lifetime and all shorter ones, the shortest first and in each the newest object first, so that an object may still
    // use what stood when it was made.
    void end(Lifetime);
    Signal<Lifetime> ending; // told before the first object of that lifetime goes

    template <class T> T* find() const { return static_cast<T*>(slot(index<T>()).object); }

    template <class T> T& get() {
        if (T* there = find<T>()) return *there;
        if constexpr (std::is_default_constructible_v<T>) {
            const Building mark{*this, index<T>(), typeid(T)};
            T& made = put(std::make_unique<T>());
            if constexpr (requires { made.onCreated(); }) made.onCreated(); // for what a base class can't do in its constructor
            return made;
        } else {
            throw std::logic_error(std::string{typeid(T).name()} + " was not handed to the client");
        }
    }

    // Hands in an object: the device's at the start of the program, a fake in a test. It replaces one that stands.
    template <class T> T& put(std::unique_ptr<T> made) {
        T& object = *made;
        release<T>();
        held.push_back({lifetimeOf<T>(), index<T>(), Erased{made.release(), [](void* p) { delete static_cast<T*>(p); }}});
        slot(index<T>()).object = &object;
        return object;
    }

    using Erased = std::unique_ptr<void, void (*)(void*)>;
    // The object exists no more for others, yet lives until the caller lets it go: a dialog closes inside its own handler.
    template <class T> Erased release() { return release(index<T>()); }
    Erased release(const void* object); // null when the client doesn't hold it

private:
    template <class T> static constexpr Lifetime lifetimeOf() {
        if constexpr (requires { T::lifetime; }) return T::lifetime;
        else return Lifetime::dialog; // one that is only ever opened by its name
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
    // An object that asks for itself while it is being built would build a second one.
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

// Gives a class that exists once its two ways in.
template <class T, Lifetime L = Lifetime::dialog> class One {
public:
    static constexpr Lifetime lifetime = L;
    static T& getme() { return Client::current().get<T>(); } // made on first use
    static T* live() { return Client::current().find<T>(); } // null when there is none; never makes one
};
