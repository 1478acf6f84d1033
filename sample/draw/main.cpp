#include "jobs.h"

int main(int count, char** arguments) {
    Pictures all;
    for (auto part : {panels, buttons, controls, numbers, icons, backgrounds, serverScreen, roles})
        for (Picture& picture : part()) all.push_back(std::move(picture));
    return runJobs(jobsFor(std::move(all)), count, arguments);
}
