#pragma once

#include "engine/network/TcpSock.h"
#include "engine/network/names.h"
#include "engine/runtime/Scope.h"

#include <typeindex>

// Passes each server message to the handlers for its id, as the record type that each handler takes:
//
//     MsgProc::getme().on([](const stMailGetNewMailDecoder& m) { … });
//
// The record is valid only during the call.
class MsgProc : public One<MsgProc, Lifetime::run> {
public:
    static constexpr Milliseconds budget = 50ms;

    struct Counts {
        std::size_t unknown = 0;   // messages whose id has no handler
        std::size_t truncated = 0; // shorter than their record; handled, with zeros for the missing bytes
        std::size_t failed = 0;    // calls of handlers that threw
    };

    MsgProc();

    template <class F> void on(F handler) { on(scope, std::move(handler)); } // until the program ends
    template <class F> void on(const Scope& owner, F handler) { add(queued, owner, std::move(handler)); }
    // Handles a message on its arrival. It then waits in the queue for the `on` handlers.
    template <class F> void atOnce(const Scope& owner, F handler) { add(urgent, owner, std::move(handler)); }

    // Handles queued messages until `budget` is used up. Meanwhile `isHearingServer` is true.
    void DoMsg();
    bool isHearingServer() const { return hearing; }
    const Counts& counts() const { return counted; }

private:
    struct Route {
        explicit Route(std::type_index type) : type(type) {}
        virtual ~Route() = default;
        virtual void deliver(wire::Reader&) = 0;

        std::type_index type;
        std::unique_ptr<Route> next; // the next record type for the same message id, if handlers use several
    };
    template <class T> struct RouteOf final : Route {
        RouteOf() : Route(typeid(T)) {}
        void deliver(wire::Reader& from) override {
            const bool large = from.left() > 4096;
            from.read(record);
            handlers(record);
            if (large) record = T{};
        }
        T record{}; // reused, so that its texts and lists keep their memory
        Signal<const T&> handlers;
    };
    using Group = std::array<std::unique_ptr<Route>, 256>;  // by subcmd
    using Routes = std::array<std::unique_ptr<Group>, 256>; // by cmd

    template <class R, class T> static std::remove_cvref_t<T> recordOf(std::function<R(T)>);

    template <class F> void add(Routes& routes, const Scope& owner, F handler) {
        using T = decltype(recordOf(std::function{handler}));
        std::unique_ptr<Route>& route = place(routes, T::value, typeid(T));
        if (!route) route = std::make_unique<RouteOf<T>>();
        owner.listen(static_cast<RouteOf<T>&>(*route).handlers, [this, handler = std::move(handler)](const T& record) mutable {
            try {
                handler(record);
            } catch (const std::exception& error) { noteFailure(T::value, wire::dump(record), error); }
        });
    }
    static std::unique_ptr<Route>& place(Routes&, MsgId, std::type_index);
    bool ProcessMsg(const Routes&, const RawMessage&); // false: there is no route for it
    void noteFailure(MsgId, std::string_view record, const std::exception&);

    TcpSock& connection = TcpSock::getme();
    Routes queued, urgent;
    Counts counted;
    bool hearing = false;
    Scope scope;
};
