#pragma once

#include "engine/runtime/Clock.h"
#include "engine/runtime/Platform.h"
#include "engine/runtime/Scope.h"

// Calls the phone's voice extension. On a desktop, the calls do nothing.
class VoiceSDK : public One<VoiceSDK, Lifetime::run> {
public:
    VoiceSDK();

    void newIntent() const;
    void init(const std::string& appid, bool isTest, const std::string& tt, const std::string& seq) const;
    void login(const std::string& roomid, const std::string& uid, const std::string& nickName) const;
    void loginBinding(const std::string& roomid, const std::string& uid, const std::string& nickName) const;
    void logout() const;
    void setMicMode(int mode) const;
    void openMic() const;
    void closeMic() const;
    void record(int type) const;
    void stoprecord() const;
    void cancelrecord() const;
    void playAudio(const std::string& nativeUrl, const std::string& url) const;
    void stopAudio() const;

    struct CallbackEvent {
        std::string callbackType;
        int code = 0; // 0 is success
        std::string data;
    };
    Signal<const CallbackEvent&> callback;

private:
    void onStatus(const std::string& event) const;

    Scope scope;
};

// The service that records, recognises and plays voice messages. Until it is logged in, only `init` and `login` do anything.
class voicesdk : public One<voicesdk, Lifetime::run> {
public:
    struct Recording {
        std::string text; // what the service has recognised
        std::string url;
        Milliseconds voicetime{};
    };

    voicesdk();

    // Starts the service, which then logs the user in by itself. The user can't be changed later.
    void init(const std::string& uid, const std::string& nickname, const std::string& roomid) const;
    bool logined() const { return isLoggedIn; }

    // Live conversation in a room. No screen offers it.
    void login(const std::string& roomid, const std::string& uid, const std::string& nickName) const;
    void openMic() const;
    void closeMic() const;

    void record(int type) const; // `type`: the message's chat channel
    void stoprecord() const;     // `recorded` or `recognitionFailed` follows later
    void cancelrecord() const;
    bool playAudio(const std::string& url) const; // false: nothing plays, and no `playend` follows
    void stopAudio() const;

    Signal<const Recording&> recorded;
    Signal<const std::string& /*reason*/> recognitionFailed;
    Signal<> playend;

private:
    void onCallback(const VoiceSDK::CallbackEvent&);

    VoiceSDK& extension = VoiceSDK::getme();
    bool isReady = false, isLoggedIn = false;
    Scope scope;
};
