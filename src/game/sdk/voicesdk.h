#pragma once

#include "engine/runtime/Client.h"
#include "engine/runtime/Clock.h"

#include <string>

// The service that records, recognises, stores and plays voice messages. As it stands it is the desktop's, which never logs in. A
// phone build hands the client a subclass. Call the operations only while it is logged in.
class voicesdk : public One<voicesdk, Lifetime::run> {
public:
    struct Recording {
        std::string text; // what the service has recognised
        std::string url;
        Milliseconds voicetime{};
    };

    virtual ~voicesdk() = default;

    bool logined() const { return isLoggedIn; }

    virtual void record(int /*chatChannel*/) {}
    virtual void stoprecord() {}   // `recorded` or `recognitionFailed` follows later
    virtual void cancelrecord() {} // nothing follows
    virtual void playAudio(const std::string& /*url*/) {}
    virtual void stopAudio() {}

    Signal<const Recording&> recorded;
    Signal<const std::string& /*reason*/> recognitionFailed;
    Signal<> playend;

protected:
    bool isLoggedIn = false;
};
