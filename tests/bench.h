#pragma once

#include <functional>
#include <string_view>
#include <vector>

// A figure of ./bench. It measures itself and what it is held against in turns, in the same run, and reports both with `figure`.
struct Bench {
    Bench(std::string_view name, std::function<void()> run);
};

// The median time of each of two things in milliseconds, done in turns so that a busy machine troubles both alike.
struct Medians {
    double ours, other;
};
Medians inTurns(int rounds, const std::function<void()>& ours, const std::function<void()>& other);

// The same for two things that take their own time, with one of the clocks below, and return it.
Medians selfTimedInTurns(int rounds, const std::function<double()>& ours, const std::function<double()>& other);

// What a call takes, in milliseconds.
double elapsedTime(const std::function<void()>&);
double threadTime(const std::function<void()>&);    // processor time of the calling thread
double processorTime(const std::function<void()>&); // processor time of all threads

double median(std::vector<double>);

void figure(std::string_view name, double ours, double other); // with the ratio
void figure(std::string_view name, double ours);               // reported only
