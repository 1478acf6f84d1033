/*
 * Reads a clock before and after a call to tell how long it took, and picks the middle of several
 * such times.
 */
#include "timing.h"

#include <algorithm>
#include <ctime>

namespace {

double timeOn(clockid_t clock, const std::function<void()>& call) {
    timespec start{}, end{};
    clock_gettime(clock, &start);
    call();
    clock_gettime(clock, &end);
    return double(end.tv_sec - start.tv_sec) * 1e3 + double(end.tv_nsec - start.tv_nsec) / 1e6;
}

}

double elapsedTime(const std::function<void()>& call) { return timeOn(CLOCK_MONOTONIC, call); }
double threadTime(const std::function<void()>& call) { return timeOn(CLOCK_THREAD_CPUTIME_ID, call); }
double processorTime(const std::function<void()>& call) { return timeOn(CLOCK_PROCESS_CPUTIME_ID, call); }

// Sorts its own copy only as far as needed. Of four times it returns the third smallest, index 4 /
// 2. The list mustn't be empty.
double median(std::vector<double> times) {
    std::ranges::nth_element(times, times.begin() + std::ptrdiff_t(times.size() / 2));
    return times[times.size() / 2];
}
