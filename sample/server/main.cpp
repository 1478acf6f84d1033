// sample_server [--port N] [--assets FOLDER] [--answers FOLDER] [--content FOLDER] [--crowd N | --battle N] [--delay MS[-MS]] [--terse]
//
// Prints "listening on 127.0.0.1:PORT and https://127.0.0.1:PORT/ with CERTIFICATE" when it is ready; the second address is the
// web server. Ends on a signal, or when the program that started it closes the pipe to its input.

#include "engine/runtime/Files.h"
#include "server/SampleServer.h"
#include "server/population.h"
#include "web/WebServer.h"

#include <poll.h>
#include <sys/signalfd.h>
#include <sys/stat.h>
#include <unistd.h>

#include <charconv>
#include <csignal>
#include <iostream>

namespace {

struct Options {
    u16 port = 8001; // 0: any free one
    std::filesystem::path assets = "build/world";
    std::filesystem::path answers; // see `Realm::installFeatures`
    std::filesystem::path content; // the files that an update downloads
    std::optional<int> crowd;      // this many people walk on the town's square, in place of a few travellers
    bool crowdFights = false;      // the crowd fights on the field instead
    std::string_view delay = "0";  // `delay` and `terse`: see `Scenario`
    bool terse = false;
};

Options parse(std::vector<char*> words) {
    const std::invalid_argument usage{"usage: sample_server [--port N] [--assets FOLDER] [--answers FOLDER] [--content FOLDER] "
                                      "[--crowd N | --battle N] [--delay MS[-MS]] [--terse]"};
    Options options{.terse = std::erase(words, std::string_view{"--terse"}) > 0};
    if (words.size() % 2 != 0) throw usage;
    for (std::size_t i = 0; i < words.size(); i += 2) {
        const std::string_view name = words[i], value = words[i + 1];
        const auto number = [&] {
            u16 read = 0;
            const auto [end, error] = std::from_chars(value.begin(), value.end(), read);
            return error == std::errc{} && end == value.end() ? read : throw usage;
        };
        if (name == "--port") options.port = number();
        else if (name == "--assets") options.assets = value;
        else if (name == "--answers") options.answers = value;
        else if (name == "--content") options.content = value;
        else if (name == "--delay") options.delay = value;
        else if (name == "--crowd" || name == "--battle") options.crowd = number();
        else throw usage;
        options.crowdFights |= name == "--battle";
    }
    return options;
}

class Farewell {
public:
    Farewell() {
        sigset_t signals;
        sigemptyset(&signals);
        for (const int signal : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&signals, signal);
        sigprocmask(SIG_BLOCK, &signals, nullptr);
        watched[0] = {.fd = signalfd(-1, &signals, 0), .events = POLLIN};

        struct stat input {};
        const bool piped = fstat(STDIN_FILENO, &input) == 0 && (S_ISFIFO(input.st_mode) || S_ISSOCK(input.st_mode));
        watched[1] = {.fd = piped ? STDIN_FILENO : -1}; // no `events` are needed: a hang-up is always reported
    }
    bool comesWithin(Milliseconds time) { return ::poll(watched.data(), watched.size(), int(time.count())) > 0; }

private:
    std::array<pollfd, 2> watched{};
};

}

int main(int count, char** words) try {
    const Options options = parse({words + 1, words + count});
    Farewell farewell;
    Client tables; // SampleWorld reads the game's tables through the current Client
    tables.put(std::make_unique<Files>(options.assets, std::filesystem::path{}));
    SampleServer server{options.port};
    server.realm.scenario.delayBy(options.delay);
    server.realm.scenario.terse = options.terse;
    server.realm.world.crowd = options.crowd;
    if (options.crowdFights) stageBattle(server.realm, *options.crowd);
    server.realm.installFeatures(options.answers);
    const std::string address = "127.0.0.1:" + std::to_string(server.port());
    WebServer web{options.content, address};
    constexpr std::size_t bytesASecond = 300'000; // slow enough to watch an update
    web.slowDown(bytesASecond);
    std::cout << "listening on " << address << " and " << web.url() << " with " << web.certificate().string() << std::endl;
    for (const Clock clock; !farewell.comesWithin(4ms);) server.poll(clock.now());
} catch (const std::exception& error) {
    std::cerr << "sample_server: " << error.what() << '\n';
    return 1;
}
