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

// The worker thread and its queue. Work shares nothing with the main thread: it is given values and returns one.
class Jobs : public One<Jobs, Lifetime::run> {
public:
    enum class Mode {
        threaded, // the program
        byHand    // tests: the work is done by deliver(), in order
    };
    explicit Jobs(Mode = Mode::threaded);
    ~Jobs();

    // Runs `work` on the worker, then hands its result to `then` on the main thread; nothing when the work failed, which is also
    // logged under the name `what`. `then` is called once for every job, unless its owner has ended.
    template <class Work, class Then> void run(const Scope& owner, std::string what, Work work, Then then) {
        using Result = std::invoke_result_t<Work&>;
        auto done = owner.guard(std::move(then));
        push([what = std::move(what), work = std::move(work), done = std::move(done)]() mutable -> Delivery {
            auto result = std::make_shared<std::optional<Result>>();
            guarded(what, [&] { *result = work(); });
            return [result, done = std::move(done)]() mutable { done(std::move(*result)); };
        });
    }

    void deliver();    // calls the `then` of all finished jobs; the main loop does this each frame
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
