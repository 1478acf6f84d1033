/*
 * Keeps web requests in a queue, so that a test can look at them and answer them one by one,
 * oldest first.
 */
#pragma once

#include "engine/runtime/RequestController.h"

#include <vector>

// Records the requests instead of sending them. The test answers them.
class TestRequests final : public RequestController {
public:
    struct Asked : WebRequest {
        std::function<void(Reply)> answer;
        std::weak_ptr<const void> owner;
    };
    std::vector<Asked> asked;

    void requestdata(const Scope& owner, WebRequest request, std::function<void(Reply)> then) override {
        asked.push_back({std::move(request), owner.guard(std::move(then)), owner.lifeline()});
    }
    void answer(Reply reply) { // answers the oldest request
        // Taken out of the list before it is answered, because the answer may ask for more and so
        // change the list. `at` throws if nothing was asked.
        const Asked request = std::move(asked.at(0));
        asked.erase(asked.begin());
        // A request with `onBytes` gets its data there. `answer` then receives an empty text, or a
        // failure if `onBytes` returned false.
        if (reply && request.onBytes && !request.owner.expired()) reply = request.onBytes(*reply) ? Reply{""} : Reply{};
        request.answer(std::move(reply));
    }
};
