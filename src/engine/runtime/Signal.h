#pragma once

#include <functional>
#include <list>
#include <memory>
#include <utility>

// Calls its listeners in the order in which they were added. Add a listener with `Scope::listen`. During an emit, a listener may
// add listeners, end scopes, or destroy the signal.
template <class... A> class Signal {
public:
    Signal() = default;
    Signal(const Signal&) = delete;
    Signal& operator=(const Signal&) = delete;

    void operator()(A... args) const {
        emitThrough([](const auto& call) { call(); }, args...);
    }

    // Emits, but lets `run` call each listener, for example to catch its exceptions.
    template <class Run> void emitThrough(const Run& run, A... args) const {
        if (!list) return;
        const auto keep = list; // a handler may destroy this signal
        ++keep->depth;
        struct Leave {
            List& list;
            ~Leave() {
                if (--list.depth == 0 && list.hasGaps) list.sweep();
            }
        } leave{*keep};
        // A listener that is added during this emit isn't called by it.
        std::size_t left = keep->items.size();
        for (auto item = keep->items.begin(); left > 0; ++item, --left) {
            if (!item->owner.expired()) run([&] { item->call(args...); });
            keep->hasGaps |= item->owner.expired();
        }
    }

    void add(std::weak_ptr<const void> owner, std::function<void(A...)> call) {
        if (!list) list = std::make_shared<List>();
        if (list->depth == 0) list->sweep();
        list->items.push_back({std::move(owner), std::move(call)});
    }

    bool heard() const { return list != nullptr; } // whether a listener was ever added

private:
    struct Item {
        std::weak_ptr<const void> owner;
        std::function<void(A...)> call;
    };
    struct List {
        std::list<Item> items;
        int depth = 0;
        bool hasGaps = false;

        void sweep() {
            hasGaps = false;
            items.remove_if([](const Item& item) { return item.owner.expired(); });
        }
    };
    std::shared_ptr<List> list; // null until the first listener is added
};
