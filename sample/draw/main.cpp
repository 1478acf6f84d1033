/*
 * Runs the painters' jobs with the command line and returns their result.
 */
#include "jobs.h"

int main(int count, char** arguments) { return runJobs(paintersJobs(), count, arguments); }
