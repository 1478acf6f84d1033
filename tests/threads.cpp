// Prints where each thread of a test stands, after as many seconds as the variable SHOW_THREADS_AFTER says. The tests' time limit is a little
// later, so this tells why a test never ends.

#include <dirent.h>
#include <execinfo.h>
#include <sys/prctl.h>
#include <unistd.h>

#include <atomic>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <ctime>

#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/common_interface_defs.h>
#endif

namespace {

constexpr int show = SIGSYS; // the graphics driver's threads block nearly all other signals

void printStack() {
#ifdef __SANITIZE_ADDRESS__
    __sanitizer_print_stack_trace();
#else
    dprintf(STDERR_FILENO, "(`addr2line -Cfpe PROGRAM OFFSET` names a place.)\n");
    void* places[64];
    backtrace_symbols_fd(places, backtrace(places, 64), STDERR_FILENO);
#endif
}

void tellOtherThreads() {
    DIR* threads = opendir("/proc/self/task");
    while (const dirent* thread = threads ? readdir(threads) : nullptr)
        if (const int id = std::atoi(thread->d_name); id && id != gettid()) tgkill(getpid(), id, show);
}

void showThread(int, siginfo_t* cause, void*) {
    static std::atomic_flag busy;
    while (busy.test_and_set()) usleep(1000);
    char name[16] = {};
    prctl(PR_GET_NAME, name);
    dprintf(STDERR_FILENO, "\nStill running: thread %s\n", name);
    printStack();
    busy.clear();
    if (cause->si_code == SI_TIMER) tellOtherThreads();
}

[[gnu::constructor]] void watch() {
    const char* seconds = std::getenv("SHOW_THREADS_AFTER");
    if (!seconds) return;
    void* place;
    backtrace(&place, 1); // its first call loads a library, which a signal's handler mustn't do
    struct sigaction action {};
    action.sa_sigaction = showThread;
    action.sa_flags = SA_SIGINFO | SA_RESTART;
    sigaction(show, &action, nullptr);
    sigevent event{};
    event.sigev_notify = SIGEV_SIGNAL;
    event.sigev_signo = show;
    timer_t timer;
    const itimerspec end{{}, {std::atoi(seconds), 0}};
    if (timer_create(CLOCK_MONOTONIC, &event, &timer) == 0) timer_settime(timer, 0, &end, nullptr);
}

}
