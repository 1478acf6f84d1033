#pragma once

#include "Picture.h"

// One picture to be made: its path below the output folder, without ".png", and what writes that file.
struct Job {
    std::string name;
    std::function<void(const std::filesystem::path& file)> write;
};
using Jobs = std::vector<Job>;

Jobs jobsFor(Pictures); // the largest first, so that all threads end at about the same time

Jobs paintersJobs(); // those of every Painter in this program

// The whole of a painting program, `PROGRAM OUT_FOLDER [NAME...]`: runs the jobs on all cores, or only those whose names begin
// with a given one. Returns the program's exit status.
int runJobs(Jobs, int count, char** arguments);
