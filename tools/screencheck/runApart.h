#pragma once

#include "screencheck/Fault.h"

#include <cstdio>
#include <functional>

namespace screencheck {

// What a job tells the process that started it. Without a file, nobody is told.
class Report {
public:
    explicit Report(std::FILE* file = nullptr) : file(file) {}

    void step(std::string screen); // what comes next: a fault, a crash or a hang is put down to it
    void add(const std::string& control, const std::string& kind, const std::string& what);

private:
    void write(const std::string& line);
    std::FILE* file;
};

using Job = std::function<void(Report&)>;

// A dear beginning that the jobs have in common. `make` runs once in each of the few processes that start jobs, so every job inherits a
// copy of what it made. Files aren't copied that way: `mend` runs there after each job.
struct HeadStart {
    std::function<void()> make, mend;
};

// Runs each job in a process of its own, a few at a time, so that a crash or a hang is one fault among the others. What a crashed job
// wrote last, the sanitizer's report for instance, goes to the error stream. A step hangs when it has used `patience` seconds of
// processor time, which a busy machine doesn't stretch. No Client may live during the call.
std::vector<Fault> runApart(const std::vector<Job>&, int patience = 20, const HeadStart& = {});

// What `work` says in a copy of this process, which ends with it: a job can look ahead and stay where it is. A crash or a hang of the copy
// is the job's own.
std::string tellFromCopy(const std::function<std::string()>& work);

}
