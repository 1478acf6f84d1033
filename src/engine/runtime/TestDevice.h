#pragma once

#include "engine/runtime/Files.h"
#include "engine/runtime/Jobs.h"
#include "engine/runtime/Leftovers.h"
#include "engine/runtime/Random.h"
#include "engine/runtime/TemporaryFolder.h"
#include "engine/runtime/TestClock.h"
#include "engine/runtime/TestPlatform.h"
#include "engine/runtime/TestRequests.h"
#include "engine/runtime/TestSocket.h"
#include "engine/runtime/TestSounds.h"
#include "engine/runtime/TestWindow.h"

#include <cstdlib>
#include <functional>
#include <stdexcept>

// A fresh Client with fakes for the device and an empty data folder. Only `pass` moves the clock.
class TestDevice {
public:
    static constexpr const char* sampleWorld = "build/world"; // tests run in the project's folder
    static constexpr Milliseconds frameTime{20};

    // The environment variable WORLD names another folder of assets.
    static std::filesystem::path world() {
        const char* other = std::getenv("WORLD");
        return other ? other : sampleWorld;
    }

    explicit TestDevice(const std::filesystem::path& assets = world()) {
        client.put(std::make_unique<Files>(assets, data.path));
        client.put(std::make_unique<Jobs>(Jobs::Mode::byHand));
        client.put(std::make_unique<Random>(1));
    }
    virtual ~TestDevice() = default;

    TemporaryFolder data;
    Client client;
    TestClock& clock = fake<Clock, TestClock>();
    TestWindow& window = fake<Window, TestWindow>();
    TestSounds& sounds = fake<Sounds, TestSounds>();
    TestRequests& webRequests = fake<RequestController, TestRequests>();
    TestSocket& socket = fake<Socket, TestSocket>();
    TestExtensions native; // setting `native.platform.system` makes the device a phone

    void pass(Milliseconds time) {
        for (; time > 0ms; time -= frameTime) {
            clock.pass(std::min(time, frameTime));
            frame();
        }
    }
    void passUntil(const std::function<bool()>& done) { // throws after a minute on the test's clock
        for (const Milliseconds limit = clock.now() + 1min; !done(); pass(frameTime))
            if (clock.now() > limit) throw std::runtime_error("what the test waits for never came");
    }
    virtual void frame() {
        Platform::getme().deliver();
        Jobs::getme().deliver();
        Timers::getme().runDelays();
        work();
        Timers::getme().runTimers();
        Leftovers::getme().sweep();
    }

protected:
    virtual void work() {} // override it to handle messages and update the world

    template <class Real, class Fake> Fake& fake() { return static_cast<Fake&>(client.put<Real>(std::make_unique<Fake>())); }
};
