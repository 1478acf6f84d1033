/*
 * Runs jobs in processes of their own, so that a crash or an endless loop ends one job and is
 * reported as its fault. A few runners make the head start once, then fork a child for each job
 * they can claim, which inherits that state. Children write steps and faults to a report file in
 * their folder, and the runner adds the exit status. When all runners have ended, the parent turns
 * these files into faults. Signal timers end a step that takes too long.
 */
#include "screencheck/runApart.h"

#include "engine/runtime/TemporaryFolder.h"
#include "engine/runtime/text.h"

#include <algorithm>
#include <atomic>
#include <csignal>
#include <cstring>
#include <fstream>
#include <iostream>
#include <sstream>
#include <sys/resource.h>
#include <sys/time.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace screencheck {

namespace {

namespace fs = std::filesystem;

constexpr unsigned mostAtOnce = 4;
// Tells a hang from other failures in the exit status, so no job may exit with this number itself.
constexpr int hangStatus = 97;
constexpr long mostKilobytes = 3 << 20; // an endless loop that allocates must not use up the machine's memory
constexpr unsigned longestSleep = 300;  // seconds; for a step that waits without using the processor

// Shared with the signal handler. A forked child starts with the values of its parent, and only
// Report::step sets the first one back to 0.
std::atomic<int> secondsInStep, secondsAllowed;

void onProcessorSecond(int) {
    rusage used{};
    getrusage(RUSAGE_SELF, &used);
    // With a patience of 20, the 21st second ends the process. _exit is needed, because normal
    // cleanup must not run inside a signal handler.
    if (++secondsInStep > secondsAllowed || used.ru_maxrss > mostKilobytes) _exit(hangStatus);
}

// Has to be called in each new process, since a fork passes on the handlers but not the timers.
// The profiling timer counts processor time, so a busy machine doesn't make a step look like a
// hang.
void watchForHangs(int patience) {
    secondsAllowed = patience;
    std::signal(SIGPROF, onProcessorSecond);
    std::signal(SIGALRM, [](int) { _exit(hangStatus); });
    const itimerval eachSecond{.it_interval = {.tv_sec = 1}, .it_value = {.tv_sec = 1}};
    setitimer(ITIMER_PROF, &eachSecond, nullptr);
}

std::string contentOf(const fs::path& file) {
    std::ostringstream text;
    text << std::ifstream{file}.rdbuf();
    return text.str();
}

// Returns only in the parent. The child leaves through _exit, which runs no destructors of the
// parent's objects and flushes no buffers, so work must flush what it writes.
pid_t startChild(const std::function<void()>& work) {
    std::fflush(nullptr); // else the child would print the buffered output once more
    const pid_t id = fork();
    if (id < 0) throw std::runtime_error(formatText("no process can be started: %s", std::strerror(errno)));
    if (id > 0) return id;
    try {
        work();
    } catch (...) { std::terminate(); } // an exception must not unwind into the parent's code
    _exit(0);
}

int statusOf(pid_t child) {
    int status = 0;
    while (waitpid(child, &status, 0) < 0 && errno == EINTR) {}
    return status;
}

// Returns false if the job has thrown.
bool runWatched(const Job& job, const fs::path& folder, int patience) {
    std::FILE* const file = std::fopen((folder / "report").c_str(), "w");
    std::FILE* const errors = std::fopen((folder / "errors").c_str(), "w");
    if (!file || !errors) throw std::runtime_error("cannot write the report");
    dup2(fileno(errors), STDERR_FILENO);
    watchForHangs(patience);
    Report report{file};
    bool isDone = false;
    try {
        job(report);
        isDone = true;
    } catch (const std::exception& error) { report.add("", "error", error.what()); }
    // Ends the watch, as a runner goes on to wait for its jobs, which may take longer than a step.
    // The jobs set up their own.
    alarm(0);
    std::signal(SIGPROF, SIG_IGN);
    return isDone;
}

// Several processes call this. A job belongs to the process that creates its folder.
void runJobs(const std::vector<Job>& jobs, const fs::path& results, int patience, const HeadStart& headStart) {
    for (std::size_t index = 0; index < jobs.size(); ++index) {
        const fs::path folder = results / toText(index);
        // Creating a folder succeeds for just one process, so this shares out the jobs without a
        // lock: a runner that finds the folder of job 0 goes on to job 1.
        if (!fs::create_directory(folder)) continue;
        std::ofstream{folder / "status"} << statusOf(startChild([&] { runWatched(jobs[index], folder, patience); }));
        if (headStart.mend) headStart.mend();
    }
}

// The details of a crash follow the last line of the log. Lines of the log begin with a date.
std::string lastWords(const std::string& errors) {
    std::string words;
    for (const std::string_view line : splitText(errors, '\n')) {
        const bool logged = line.starts_with("20") && line.find('-') == 4;
        if (logged) words.clear();
        else words += std::string{line} + '\n';
    }
    // Leaves out the memory map that the address sanitizer adds. Without one, the whole text
    // stays.
    return words.substr(0, words.find("Shadow bytes around"));
}

// The marks stand in order of preference: a line with the first mark wins, even if another mark
// comes earlier in the text. Without any, the signal or exit status must do.
std::string causeOfCrash(const std::string& words, int status) {
    for (const std::string_view mark : {"runtime error: ", "Assertion ", "what():", "SUMMARY: "})
        for (const std::string_view line : splitText(words, '\n'))
            if (line.find(mark) != line.npos) return std::string{line};
    return WIFSIGNALED(status) ? strsignal(WTERMSIG(status)) : formatText("exit status %d", WEXITSTATUS(status));
}

std::vector<Fault> faultsOf(const fs::path& folder, int status) {
    std::vector<Fault> faults;
    std::string screen;
    const std::string report = contentOf(folder / "report");
    for (const std::string_view line : splitText(report, '\n')) {
        const Fields<'\t'> fields{line};
        // A step applies to all faults after it, so a crash or hang is put down to the last step
        // that was begun.
        if (fields[0] == "step") screen = fields.from(1);
        if (fields[0] == "fault") faults.push_back({screen, fields[1], fields[2], fields.from(3)});
    }
    if (WIFEXITED(status) && WEXITSTATUS(status) == hangStatus) {
        faults.push_back({screen, "", "hang", "this step doesn't end, or takes gigabytes"});
    } else if (status != 0) {
        const std::string words = lastWords(contentOf(folder / "errors"));
        std::cerr << "== crash in " << screen << '\n' << words << '\n';
        faults.push_back({screen, "", "crash", causeOfCrash(words, status)});
    }
    return faults;
}

}

void Report::step(std::string screen) {
    if (!file) return;
    // Both watches start anew, so the limits apply to a step and not to the whole job.
    secondsInStep = 0;
    alarm(longestSleep);
    write("step\t" + screen);
}

void Report::add(const std::string& control, const std::string& kind, const std::string& what) {
    if (file) write("fault\t" + control + '\t' + kind + '\t' + what);
}

void Report::write(const std::string& line) {
    // The report is read line by line, so a line break within a text would cut the fault in two.
    std::fputs((replaceAll(line, "\n", " ") + '\n').c_str(), file);
    std::fflush(file); // a crash would lose buffered text
}

std::vector<Fault> runApart(const std::vector<Job>& jobs, int patience, const HeadStart& headStart) {
    const std::size_t atOnce =
        std::min<std::size_t>(std::clamp(std::thread::hardware_concurrency(), 1u, mostAtOnce), jobs.size());
    const TemporaryFolder results;
    const auto folderOfRunner = [&](std::size_t index) { return results.path / ("runner" + toText(index)); };

    std::vector<pid_t> runners;
    for (std::size_t index = 0; index < atOnce; ++index) {
        fs::create_directory(folderOfRunner(index));
        runners.push_back(startChild([&] {
            setenv("TMPDIR", folderOfRunner(index).c_str(), 1); // so that a crash's files are deleted with the results
            const Job begin = [&](Report& report) {
                report.step(wayToAllScreens);
                if (headStart.make) headStart.make();
            };
            // If the head start throws, this runner takes no jobs and leaves them to the others.
            // Its own folder holds the fault.
            if (runWatched(begin, folderOfRunner(index), patience)) runJobs(jobs, results.path, patience, headStart);
        }));
    }

    std::vector<Fault> faults;
    const auto collect = [&](const fs::path& folder, int status) {
        std::ranges::move(faultsOf(folder, status), std::back_inserter(faults));
    };
    // Waits for all runners, so the jobs' files are complete when they are read below. Reading
    // them by index keeps the order of the faults independent of who ran what.
    for (std::size_t index = 0; index < atOnce; ++index) collect(folderOfRunner(index), statusOf(runners[index]));
    // A job has no status if its runner crashed. That is reported above.
    for (std::size_t index = 0; index < jobs.size(); ++index)
        if (const fs::path folder = results.path / toText(index); fs::exists(folder / "status"))
            collect(folder, leadingInt(contentOf(folder / "status")));
    return faults;
}

// Runs the work in a fork of the current process and returns its text, so that whatever it does to
// the game is undone. The caller must be under watch itself, since the copy takes over its
// patience. The caller's alarm runs on while it waits.
std::string tellFromCopy(const std::function<std::string()>& work) {
    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file{std::tmpfile(), std::fclose};
    if (!file) throw std::runtime_error("cannot keep what the copy says");
    const int status = statusOf(startChild([&] {
        watchForHangs(secondsAllowed);
        const std::string words = work();
        std::fwrite(words.data(), 1, words.size(), file.get());
        std::fflush(file.get());
    }));
    // Ends the caller in the same way as the copy, so that a crash or hang in there is reported
    // like one of the job.
    if (WIFSIGNALED(status)) std::raise(WTERMSIG(status));
    if (status != 0) _exit(WEXITSTATUS(status));
    // The copy shares the file position, so after it has written 12 bytes, the position here is
    // 12, too: the length of the text.
    std::string words(std::size_t(std::ftell(file.get())), '\0');
    std::rewind(file.get());
    words.resize(std::fread(words.data(), 1, words.size(), file.get()));
    return words;
}

}
