#pragma once

#include "screencheck/Fault.h"

#include <cstdio>
#include <functional>

namespace screencheck {

// What a job reports to the process that started it. Without a file it reports nothing.
class Report {
public:
    explicit Report(std::FILE* file = nullptr) : file(file) {}

    void step(std::string screen); // begins a step, which is then named with each fault, crash or hang
    void add(const std::string& control, const std::string& kind, const std::string& what);

private:
    void write(const std::string& line);
    std::FILE* file;
};

using Job = std::function<void(Report&)>;

// A slow beginning that the jobs have in common. `make` runs once in each of the few processes that start jobs, so every job inherits a
// copy of what it made. Files aren't copied that way: `mend` restores them after each job.
struct HeadStart {
    std::function<void()> make, mend;
};

// Runs each job in a process of its own, a few at a time, so that a crash or a hang is one fault among the others. What a crashed job
// wrote last, the sanitizer's report for instance, goes to the error stream. A step hangs when it has used `patience` seconds of
// processor time, which a busy machine doesn't stretch. No Client may live during the call.
std::vector<Fault> runApart(const std::vector<Job>&, int patience = 20, const HeadStart& = {});

// Runs `work` in a copy of this process, and returns its result. So a job can look ahead and keep its state. A crash or a hang of the copy
// counts as the job's.
std::string tellFromCopy(const std::function<std::string()>& work);

}
