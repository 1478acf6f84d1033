/*
 * Passes threaded jobs through two containers under one mutex: `push` queues a job, the worker
 * runs it unlocked and stores its delivery in `finished`, and `deliver` swaps these out and calls
 * them on its own thread.
 */
#include "engine/runtime/Jobs.h"

Jobs::Jobs(Mode mode) : mode(mode) {
    if (mode == Mode::threaded) thread = std::thread{[this] { work(); }};
}

Jobs::~Jobs() {
    if (!thread.joinable()) return;
    {
        const std::lock_guard lock{mutex};
        stopping = true;
    }
    wake.notify_one();
    thread.join();
}

void Jobs::push(Job job) {
    {
        const std::lock_guard lock{mutex};
        queue.push_back(std::move(job));
        ++pending;
    }
    wake.notify_one();
}

void Jobs::work() {
    for (;;) {
        std::unique_lock lock{mutex};
        wake.wait(lock, [this] { return stopping || !queue.empty(); });
        // Jobs still in the queue are dropped; the destructor waits only for the one that is
        // running.
        if (stopping) return;
        Job job = std::move(queue.front());
        queue.pop_front();
        lock.unlock();
        Delivery delivery = job();
        lock.lock();
        finished.push_back(std::move(delivery));
    }
}

void Jobs::deliver() {
    std::vector<Delivery> now;
    if (mode == Mode::byHand) {
        for (; !queue.empty(); queue.pop_front()) now.push_back(queue.front()());
    } else {
        const std::lock_guard lock{mutex};
        now.swap(finished);
    }
    for (Delivery& delivery : now) {
        guarded("job", delivery);
        const std::lock_guard lock{mutex};
        // Counted down only after the callback, so `idle` stays false until the result is
        // delivered.
        --pending;
    }
}

bool Jobs::idle() const {
    const std::lock_guard lock{mutex};
    return pending == 0;
}
