#pragma once

#include <functional>
#include <vector>

// The time that a call takes, in milliseconds.
double elapsedTime(const std::function<void()>&);
double threadTime(const std::function<void()>&);    // processor time of the calling thread
double processorTime(const std::function<void()>&); // processor time of all threads

double median(std::vector<double>);
