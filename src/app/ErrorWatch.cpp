/*
 * Compares the errors in the log with those that were announced: `takeErrors` returns the
 * unexpected ones, and `verdict` also reports announcements that didn't come true.
 */
#include "app/ErrorWatch.h"

std::vector<std::string> ErrorWatch::takeErrors() {
    std::vector<std::string> unannounced;
    for (std::string& line : lines.take()) {
        bool expected = false;
        for (Announcement& announcement : announced) {
            // One line can fulfil several announcements, so the loop goes on after a match.
            if (line.find(announcement.words) == line.npos) continue;
            announcement.came = true;
            expected = true;
        }
        if (!expected) unannounced.push_back(std::move(line));
    }
    return unannounced;
}

std::string ErrorWatch::verdict() {
    std::string faults;
    // Must run before the loop below, because `takeErrors` sets `came`.
    for (const std::string& line : takeErrors()) faults += "the log has an error that was not announced: " + line + '\n';
    for (const auto& [words, came] : announced)
        if (!came) faults += "an announced error never came: " + words + '\n';
    return faults;
}
