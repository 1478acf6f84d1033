#pragma once

#include "Picture.h"

// One picture to be made: its path in the output folder, without ".png", and what writes that file.
struct Job {
    std::string name;
    std::function<void(const std::filesystem::path& file)> write;
};
using Jobs = std::vector<Job>;

Jobs jobsFor(Pictures); // the largest pictures first, so that all threads end at about the same time

Jobs paintersJobs(); // the jobs of every Painter in this program

// Does all the work of a painting program, `PROGRAM OUT_FOLDER [NAME...]`: runs the jobs on all cores, or only the jobs whose names begin
// with one of the given names. Returns the program's exit status.
int runJobs(Jobs, int count, char** arguments);
