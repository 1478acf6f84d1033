/*
 * Queues four jobs and checks that throwing work, a throwing callback and an ended owner don't
 * hold up the other answers.
 */
#include "engine/runtime/Jobs.h"

#include <gmock/gmock.h>

TEST(Jobs, AnswerOnceEachInOrderAlsoAfterAFailure) {
    Client client;
    Jobs& jobs = Jobs::getme();
    Scope owner, leaver;
    std::vector<std::optional<int>> answers;
    const auto note = [&, main = std::this_thread::get_id()](std::optional<int> answer) {
        EXPECT_EQ(std::this_thread::get_id(), main);
        answers.push_back(answer);
    };
    // Takes any arguments, so it can serve both as work and as a callback.
    const auto fail = [](auto...) -> int { throw std::runtime_error("on purpose"); };
    const auto seven = [] { return 7; };
    jobs.run(owner, "work that fails", fail, note);
    jobs.run(owner, "an answer that fails", seven, fail);
    jobs.run(leaver, "for one who has gone", seven, note);
    jobs.run(owner, "sound", seven, note);
    // Callbacks run only in `deliver`, so this still silences the third job.
    leaver.end();
    while (!jobs.idle()) jobs.deliver();
    EXPECT_THAT(answers, testing::ElementsAre(std::nullopt, 7));
}
