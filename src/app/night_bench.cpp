#include "app/Night.h"
#include "bench.h"

#include <sys/wait.h>
#include <unistd.h>

namespace {

// A copy of the client as it is now, in a second process. Later, the two can be compared.
class Snapshot {
public:
    explicit Snapshot(Night& night) {
        if (pipe(questions) || pipe(answers) || (process = fork()) < 0) throw std::runtime_error("no second process");
        if (process > 0) return;
        close(questions[1]); // otherwise `read` would never report that the other process has ended
        for (char question = 0; read(questions[0], &question, 1) == 1;) {
            const double time = night.frameOfTheHunt();
            if (write(answers[1], &time, sizeof time) != sizeof time) break;
        }
        _exit(0);
    }
    ~Snapshot() {
        close(questions[1]);
        waitpid(process, nullptr, 0);
    }
    Snapshot(const Snapshot&) = delete;
    Snapshot& operator=(const Snapshot&) = delete;

    double frameOfTheHunt() const {
        double time = 0;
        if (write(questions[1], "?", 1) != 1 || read(answers[0], &time, sizeof time) != sizeof time)
            throw std::runtime_error("the earlier client has ended");
        return time;
    }

private:
    int questions[2]{}, answers[2]{};
    pid_t process = 0;
};

// Compares the memory and time after eight hours of automatic fighting with those after two.
void wholeNight() {
    Night night;
    std::optional<Snapshot> secondHour;
    double memory = 0;
    for (int hour = 1; hour <= 8; ++hour) {
        night.pass({.mapChanges = 125,
                    .roleChanges = 2 + hour % 2,
                    .lostConnections = 12 + hour % 2,
                    .minimised = hour == 4,
                    .stalls = hour == 5});
        if (hour != 2) continue;
        memory = night.memoryInUse();
        secondHour.emplace(night);
    }
    constexpr double megabyte = 1024 * 1024;
    constexpr std::string_view earlier = "after two hours";
    figure("night", night.memoryInUse() / megabyte, "MB", memory / megabyte, earlier);

    const auto [ours, other] = selfTimedInTurns(
        9, [&] { return night.frameOfTheHunt(); }, [&] { return secondHour->frameOfTheHunt(); });
    figure("night-frame", ours, "ms a frame", other, earlier);
}

const Bench nightBench{"night", wholeNight};

}
