#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/log.h"

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <type_traits>
#include <vector>

// Runs jobs on a worker thread. A job must not use the main thread's objects: let it capture copies and return its result.
class Jobs : public One<Jobs, Lifetime::run> {
public:
    enum class Mode {
        threaded,
        byHand // for tests and simulations: `deliver` does the work
    };
    explicit Jobs(Mode = Mode::threaded);
    ~Jobs();

    // Runs `work` on the worker thread, then calls `then` on the main thread with the result, a std::optional. If `work` throws,
    // the result is empty, and the exception is logged under the name `what`. `then` isn't called if `owner` has ended.
    template <class Work, class Then> void run(const Scope& owner, std::string what, Work work, Then then) {
        using Result = std::invoke_result_t<Work&>;
        auto done = owner.guard(std::move(then));
        push([what = std::move(what), work = std::move(work), done = std::move(done)]() mutable -> Delivery {
            auto result = std::make_shared<std::optional<Result>>();
            guarded(what, [&] { *result = work(); });
            return [result, done = std::move(done)]() mutable { done(std::move(*result)); };
        });
    }

    void deliver();    // calls `then` of all finished jobs; the main loop does this each frame
    bool idle() const; // nothing queued, running or undelivered

private:
    using Delivery = std::function<void()>;
    using Job = std::function<Delivery()>;
    void push(Job);
    void work();

    mutable std::mutex mutex;
    std::condition_variable wake;
    std::deque<Job> queue;
    std::vector<Delivery> finished;
    std::size_t pending = 0;
    bool stopping = false;
    Mode mode;
    std::thread thread;
};
