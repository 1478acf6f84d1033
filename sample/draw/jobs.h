#pragma once

#include "Picture.h"

// A picture to be written. `name` is its path in the output folder, without ".png".
struct Job {
    std::string name;
    std::function<void(const std::filesystem::path& file)> write;
};
using Jobs = std::vector<Job>;

Jobs jobsFor(Pictures); // the largest pictures first, so that all threads end at about the same time

Jobs paintersJobs();

// The main function of a painting program, `PROGRAM OUT_FOLDER [NAME...]`. It runs the jobs whose names begin with one of the
// NAMEs. If there are no NAMEs, it runs all jobs.
int runJobs(Jobs, int count, char** arguments);
