#pragma once

#include "screencheck/Fault.h"

#include <cstdio>
#include <functional>

namespace screencheck {

// What a job reports. Without a file it reports nothing.
class Report {
public:
    explicit Report(std::FILE* file = nullptr) : file(file) {}

    void step(std::string screen); // names the step for the faults that follow
    void add(const std::string& control, const std::string& kind, const std::string& what);

private:
    void write(const std::string& line);
    std::FILE* file;
};

using Job = std::function<void(Report&)>;

// Slow preparations for all jobs. `make` runs once in each process that starts jobs, and each job gets a copy of its result.
// Files aren't copied: `mend` restores them after each job.
struct HeadStart {
    std::function<void()> make, mend;
};
inline constexpr auto wayToAllScreens = "on the way to all screens"; // the step of a fault in `make`: then no job runs

// Runs each job in a separate process, and reports a crash or a hang as a fault. A step hangs when it has used `patience` seconds
// of processor time. No Client may exist during the call.
std::vector<Fault> runApart(const std::vector<Job>&, int patience = 20, const HeadStart& = {});

// Runs `work` in a copy of this process, which itself stays unchanged, and returns the result. If the copy crashes or hangs, the
// job does too.
std::string tellFromCopy(const std::function<std::string()>& work);

}
