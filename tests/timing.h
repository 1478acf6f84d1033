#pragma once

#include <functional>
#include <vector>

// What a call takes, in milliseconds.
double elapsedTime(const std::function<void()>&);
double threadTime(const std::function<void()>&);    // processor time of the calling thread
double processorTime(const std::function<void()>&); // processor time of all threads

double median(std::vector<double>);
