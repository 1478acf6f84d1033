#include "screencheck/runApart.h"

#include "engine/runtime/text.h"

#include <algorithm>
#include <atomic>
#include <csignal>
#include <cstring>
#include <iostream>
#include <map>
#include <memory>
#include <sys/resource.h>
#include <sys/time.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace screencheck {

namespace {

constexpr unsigned mostAtOnce = 4;
constexpr int hangStatus = 97;
constexpr long mostKilobytes = 3 << 20; // an endless loop that allocates must not take the machine with it
constexpr unsigned longestSleep = 300;  // seconds; for a step that waits without using the processor

std::atomic<int> secondsInStep, secondsAllowed;

void onProcessorSecond(int) {
    rusage used{};
    getrusage(RUSAGE_SELF, &used);
    if (++secondsInStep > secondsAllowed || used.ru_maxrss > mostKilobytes) _exit(hangStatus);
}

void watchForHangs(int patience) {
    secondsAllowed = patience;
    std::signal(SIGPROF, onProcessorSecond);
    std::signal(SIGALRM, [](int) { _exit(hangStatus); });
    const itimerval eachSecond{.it_interval = {.tv_sec = 1}, .it_value = {.tv_sec = 1}};
    setitimer(ITIMER_PROF, &eachSecond, nullptr);
}

// A file without a name, which a process and its child share.
struct SharedFile {
    std::unique_ptr<std::FILE, int (*)(std::FILE*)> file{std::tmpfile(), std::fclose};

    std::string content() const {
        std::string text;
        if (std::fseek(file.get(), 0, SEEK_SET) != 0) throw std::runtime_error("cannot read what the check wrote");
        for (int byte; (byte = std::fgetc(file.get())) != EOF;) text += char(byte);
        return text;
    }
};

struct Child {
    std::size_t job;
    SharedFile report, errors;
};

[[noreturn]] void work(const Job& job, const Child& child, int patience) {
    dup2(fileno(child.errors.file.get()), STDERR_FILENO);
    watchForHangs(patience);
    Report report{child.report.file.get()};
    try {
        job(report);
    } catch (const std::exception& error) { report.add("", "error", error.what()); }
    _exit(0);
}

// The log's lines begin with their date; what follows the last of them is the crash's own.
std::string lastWords(const std::string& errors) {
    std::string words;
    for (const std::string_view line : splitText(errors, '\n')) {
        const bool logged = line.starts_with("20") && line.find('-') == 4;
        if (logged) words.clear();
        else words += std::string{line} + '\n';
    }
    return words.substr(0, words.find("Shadow bytes around"));
}

std::string causeOfCrash(const std::string& words, int status) {
    for (const std::string_view mark : {"runtime error: ", "Assertion ", "what():", "SUMMARY: "})
        for (const std::string_view line : splitText(words, '\n'))
            if (line.find(mark) != line.npos) return std::string{line};
    return WIFSIGNALED(status) ? strsignal(WTERMSIG(status)) : formatText("exit status %d", WEXITSTATUS(status));
}

std::vector<Fault> faultsOf(const Child& child, int status) {
    std::vector<Fault> faults;
    std::string screen;
    const std::string report = child.report.content();
    for (const std::string_view line : splitText(report, '\n')) {
        const Fields<'\t'> fields{line};
        if (fields[0] == "step") screen = fields.from(1);
        if (fields[0] == "fault") faults.push_back({screen, fields[1], fields[2], fields.from(3)});
    }
    if (WIFEXITED(status) && WEXITSTATUS(status) == hangStatus) {
        faults.push_back({screen, "", "hang", "this step doesn't end, or takes gigabytes"});
    } else if (status != 0) {
        const std::string words = lastWords(child.errors.content());
        std::cerr << "== crash in " << screen << '\n' << words << '\n';
        faults.push_back({screen, "", "crash", causeOfCrash(words, status)});
    }
    return faults;
}

}

void Report::step(std::string screen) {
    if (!file) return;
    secondsInStep = 0;
    alarm(longestSleep);
    write("step\t" + screen);
}

void Report::add(const std::string& control, const std::string& kind, const std::string& what) {
    if (file) write("fault\t" + control + '\t' + kind + '\t' + what);
}

void Report::write(const std::string& line) {
    std::fputs((replaceAll(line, "\n", " ") + '\n').c_str(), file);
    std::fflush(file); // the next thing may be a crash
}

std::vector<Fault> runApart(const std::vector<Job>& jobs, int patience) {
    const std::size_t atOnce = std::clamp(std::thread::hardware_concurrency(), 1u, mostAtOnce);
    std::vector<std::vector<Fault>> byJob(jobs.size());
    std::map<pid_t, Child> running;
    std::fflush(nullptr); // or each child would inherit what is still to be printed

    for (std::size_t next = 0; next < jobs.size() || !running.empty();) {
        if (next < jobs.size() && running.size() < atOnce) {
            Child child{next++};
            const pid_t id = child.report.file && child.errors.file ? fork() : -1;
            if (id < 0) throw std::runtime_error(formatText("no process can be started: %s", std::strerror(errno)));
            if (id == 0) work(jobs[child.job], child, patience);
            running.emplace(id, std::move(child));
            continue;
        }
        int status = 0;
        if (const auto ended = running.extract(wait(&status))) byJob[ended.mapped().job] = faultsOf(ended.mapped(), status);
    }

    std::vector<Fault> faults;
    for (const std::vector<Fault>& some : byJob) faults.insert(faults.end(), some.begin(), some.end());
    return faults;
}

}
