#pragma once

#include <functional>
#include <list>
#include <memory>
#include <utility>

// Tells its listeners, in the order in which they were added. Listeners are added through their owner's Scope and fall silent with
// it. A handler may add listeners, end owners, or destroy the signal itself.
template <class... A> class Signal {
public:
    Signal() = default;
    Signal(const Signal&) = delete;
    Signal& operator=(const Signal&) = delete;

    void operator()(A... args) const {
        if (!list) return;
        const auto keep = list; // a handler may destroy this signal
        ++keep->depth;
        struct Leave {
            List& list;
            ~Leave() {
                if (--list.depth == 0 && list.hasGaps) list.sweep();
            }
        } leave{*keep};
        // Who is added during the call hears the next one.
        std::size_t left = keep->items.size();
        for (auto item = keep->items.begin(); left > 0; ++item, --left) {
            if (!item->owner.expired()) item->call(args...);
            keep->hasGaps |= item->owner.expired();
        }
    }

    void add(std::weak_ptr<const void> owner, std::function<void(A...)> call) {
        if (!list) list = std::make_shared<List>();
        if (list->depth == 0) list->sweep();
        list->items.push_back({std::move(owner), std::move(call)});
    }

    bool heard() const { return list != nullptr; } // somebody listens, or did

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
    std::shared_ptr<List> list; // most signals never get a listener
};
