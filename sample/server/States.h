#pragma once

#include <memory>
#include <type_traits>
#include <typeindex>
#include <unordered_map>

// The data that features keep for a character or for the world: at most one object of each type.
class States {
public:
    // Made on first use, from the owner if T has a constructor for that.
    template <class T, class Owner> T& get(Owner& owner) {
        std::shared_ptr<void>& object = objects[typeid(T)];
        if (!object) {
            if constexpr (!std::is_aggregate_v<T> && std::is_constructible_v<T, Owner&>) object = std::make_shared<T>(owner);
            else object = std::make_shared<T>();
        }
        return *static_cast<T*>(object.get());
    }

private:
    std::unordered_map<std::type_index, std::shared_ptr<void>> objects;
};
