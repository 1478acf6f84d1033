/*
 * Joins the jobs for heroes, creatures and marks into one list and returns the result of runJobs
 * as the exit status.
 */
#include "figures.h"

int main(int count, char** arguments) {
    Jobs all;
    for (const Jobs& part : {heroes(), creatures(), jobsFor(marks())}) all.insert(all.end(), part.begin(), part.end());
    return runJobs(all, count, arguments);
}
