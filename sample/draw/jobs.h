#pragma once

#include "Picture.h"

// One picture to be made: its path below the output folder, without ".png", and who writes that file.
struct Job {
    std::string name;
    std::function<void(const std::filesystem::path& file)> write;
};
using Jobs = std::vector<Job>;

Jobs jobsFor(Pictures); // the largest first, so that no thread is left with one at the end

Jobs paintersJobs(); // those of every Painter in this program

// The whole of a painting program, `PROGRAM OUT_FOLDER [NAME...]`: runs the jobs on all cores, or those alone whose names begin like
// one of the given. The result is the program's.
int runJobs(Jobs, int count, char** arguments);
