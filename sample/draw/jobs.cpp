/*
 * Collects tables of pictures, turns each picture into a job and writes the jobs' files on several
 * threads. A `Painter` only registers its table; `paintersJobs` calls the tables later, and
 * `runJobs` checks, filters and runs the result.
 */
#include "jobs.h"

#include <atomic>
#include <exception>
#include <future>
#include <iostream>
#include <mutex>
#include <set>
#include <thread>

namespace {
// Each function returns the jobs of one table. Call it only in main(): before, the colours that it uses may not be initialised.
std::vector<std::function<Jobs()>>& tablesToPaint() {
    // Made at the first call, so a global `Painter` can register whatever the order in which
    // globals are initialised.
    static std::vector<std::function<Jobs()>> tables;
    return tables;
}
}

Painter::Painter(Pictures (*table)()) {
    tablesToPaint().push_back([table] { return jobsFor(table()); });
}

Painter::Painter(Jobs (*table)()) { tablesToPaint().push_back(table); }

Jobs paintersJobs() {
    Jobs all;
    for (const auto& table : tablesToPaint())
        for (Job& job : table()) all.push_back(std::move(job));
    return all;
}

Jobs jobsFor(Pictures pictures) {
    // A 64 x 64 picture with detail 4 counts as 65536.
    std::ranges::stable_sort(pictures, std::greater{}, [](const Picture& p) { return p.width * p.height * p.detail * p.detail; });
    Jobs jobs;
    // The job copies the picture, because `pictures` is gone when the job runs.
    for (const Picture& picture : pictures)
        jobs.push_back({picture.pack + "/" + picture.name, [picture](const std::filesystem::path& file) {
                            Canvas canvas(picture.width, picture.height, picture.detail);
                            picture.draw(canvas);
                            canvas.save(file);
                        }});
    return jobs;
}

int runJobs(Jobs jobs, int count, char** arguments) {
    if (count < 2) {
        std::cerr << "usage: " << arguments[0] << " OUT_FOLDER [PACK/PICTURE...]\n";
        return 2;
    }
    // Checked before the filter, so a duplicate stops the program even if it was not asked for.
    // Two such jobs would write the same file.
    std::set<std::string> names;
    for (const Job& job : jobs) {
        if (names.insert(job.name).second) continue;
        std::cerr << "error: " << job.name << " is painted twice\n";
        return 1;
    }
    const std::filesystem::path out = arguments[1];
    if (count > 2)
        std::erase_if(jobs, [&](const Job& job) {
            return std::none_of(arguments + 2, arguments + count,
                                [&](const char* wanted) { return job.name.starts_with(wanted); });
        });
    for (const Job& job : jobs) std::filesystem::create_directories((out / job.name).parent_path());

    std::atomic<std::size_t> next = 0;
    std::atomic<bool> failed = false;
    std::mutex speaking;
    auto work = [&] {
        // The atomic counter gives each index to one thread only.
        for (std::size_t i = next++; i < jobs.size(); i = next++) {
            try {
                jobs[i].write(out / (jobs[i].name + ".png"));
            } catch (const std::exception& error) {
                std::scoped_lock lock(speaking);
                std::cerr << jobs[i].name << ": " << error.what() << "\n";
                failed = true;
            }
        }
    };
    std::vector<std::future<void>> painters;
    // `hardware_concurrency` may return 0.
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        painters.push_back(std::async(std::launch::async, work));
    // Waits, and rethrows what `work` did not catch.
    for (auto& painter : painters) painter.get();
    return failed;
}
