#pragma once

#include "engine/runtime/Clock.h"
#include "engine/runtime/Platform.h"
#include "engine/runtime/Scope.h"

// The voice extension of a phone's package, function by function. A desktop has none, so there nothing happens.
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

// The service that records, recognises, stores and plays voice messages. Until it is logged in, all but `init` does nothing.
class voicesdk : public One<voicesdk, Lifetime::run> {
public:
    struct Recording {
        std::string text; // what the service has recognised
        std::string url;
        Milliseconds voicetime{};
    };

    voicesdk();

    // The service then logs in by itself. Once it is ready, further calls do nothing: it keeps its first user for the run.
    void init(const std::string& uid, const std::string& nickname, const std::string& roomid) const;
    bool logined() const { return isLoggedIn; }

    // Open conversation in a room. No screen offers it. `login` needs only a ready service.
    void login(const std::string& roomid, const std::string& uid, const std::string& nickName) const;
    void openMic() const;
    void closeMic() const;

    void record(int type) const;                  // the chat channel that it is for
    void stoprecord() const;                      // `recorded` or `recognitionFailed` follows later
    void cancelrecord() const;                    // nothing follows
    bool playAudio(const std::string& url) const; // false: it plays nothing, and no `playend` follows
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
