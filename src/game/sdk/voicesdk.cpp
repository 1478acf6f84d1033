/*
 * Connects the game with the phone's voice service in two layers. VoiceSDK turns its methods into
 * native calls by name and parses the service's JSON events into callbacks. voicesdk sits on top,
 * keeps two flags from these callbacks, and lets a call through only in the right state: first
 * init, then login after SDKINITED, then recording and playing after Login. A call that comes too
 * early is dropped, not kept for later.
 */
#include "game/sdk/voicesdk.h"

#include "buildSettings.h"

namespace {

// Without a voice extension, as on a desktop, the call does nothing, so callers need no check of
// their own.
void callVoice(std::string_view function, const std::vector<NativeExtension::Argument>& arguments = {}) {
    if (NativeExtension* voice = Platform::getme().voice()) voice->call(function, arguments);
}

// The service takes no empty text for a room.
std::string roomOrNull(const std::string& roomid) { return roomid.empty() ? "null" : roomid; }

}

VoiceSDK::VoiceSDK() {
    if (const auto& voice = Platform::getme().voiceExtension)
        scope.listen(voice->status, [this](const std::string& event, const std::string&) { onStatus(event); });
}

void VoiceSDK::newIntent() const { callVoice("orvanevoicenewIntent"); }
void VoiceSDK::init(const std::string& appid, bool isTest, const std::string& tt, const std::string& seq) const {
    callVoice("orvanevoiceinit", {appid, isTest, tt, seq});
}
void VoiceSDK::login(const std::string& roomid, const std::string& uid, const std::string& nickName) const {
    callVoice("orvanevoicelogin", {roomOrNull(roomid), uid, nickName});
}
void VoiceSDK::loginBinding(const std::string& roomid, const std::string& uid, const std::string& nickName) const {
    callVoice("orvanevoiceloginBinding", {roomOrNull(roomid), uid, nickName});
}
void VoiceSDK::logout() const { callVoice("orvanevoicelogout"); }
void VoiceSDK::setMicMode(int mode) const { callVoice("orvanevoicesetMicMode", {mode}); }
void VoiceSDK::openMic() const { callVoice("orvanevoiceopenMic"); }
void VoiceSDK::closeMic() const { callVoice("orvanevoicecloseMic"); }
void VoiceSDK::record(int type) const { callVoice("orvanevoicerecord", {type}); }
void VoiceSDK::stoprecord() const { callVoice("orvanevoicestoprecord"); }
void VoiceSDK::cancelrecord() const { callVoice("orvanevoicecancelrecord"); }
void VoiceSDK::playAudio(const std::string& nativeUrl, const std::string& url) const {
    callVoice("orvanevoiceplayAudio", {nativeUrl, url});
}
void VoiceSDK::stopAudio() const { callVoice("orvanevoicestopAudio"); }

// The event itself is the whole JSON object; the extension's second value isn't used. An event may
// come without data, which then is empty.
void VoiceSDK::onStatus(const std::string& event) const {
    const Json told = Json::parse(event);
    callback({told.text("callbackType"), told.number("code"), told.text("data", "")});
}

voicesdk::voicesdk() {
    scope.listen(extension.callback, [this](const VoiceSDK::CallbackEvent& event) { onCallback(event); });
}

void voicesdk::init(const std::string& uid, const std::string& nickname, const std::string& roomid) const {
    // Once the service is ready, a further init has no effect, so it can't change the user or the
    // room.
    if (isReady) return;
    extension.newIntent();
    extension.init(buildSettings::voiceAppId, false, jsonObject({{"uid", uid}, {"nickname", nickname}}), roomid);
}

void voicesdk::login(const std::string& roomid, const std::string& uid, const std::string& nickName) const {
    // The login is lost if SDKINITED hasn't arrived yet, so the caller has to try again after it.
    if (isReady) extension.loginBinding(roomid, uid, nickName);
}

void voicesdk::openMic() const {
    // Like the other calls below, this does nothing until the service has confirmed the login, and
    // again after a LogOut.
    if (isLoggedIn) extension.openMic();
}

void voicesdk::closeMic() const {
    if (isLoggedIn) extension.closeMic();
}

void voicesdk::record(int type) const {
    if (isLoggedIn) extension.record(type);
}

void voicesdk::stoprecord() const {
    if (isLoggedIn) extension.stoprecord();
}

void voicesdk::cancelrecord() const {
    if (isLoggedIn) extension.cancelrecord();
}

bool voicesdk::playAudio(const std::string& url) const {
    if (isLoggedIn) extension.playAudio(url, url);
    // True means that the request was passed on, not that the sound is heard; the end of playing
    // is announced by playend.
    return isLoggedIn;
}

void voicesdk::stopAudio() const {
    if (isLoggedIn) extension.stopAudio();
}

// The flags change only here, by the service's own events and not when a call is made. SDKINITED
// and Login need code 0, while a LogOut counts whatever its code is. The service stays ready after
// a LogOut, so a new login needs no second init.
void voicesdk::onCallback(const VoiceSDK::CallbackEvent& event) {
    const auto& [type, code, data] = event;
    if (type == "SDKINITED" && code == 0) isReady = true;
    if (type == "Login" && code == 0) isLoggedIn = true;
    if (type == "LogOut") isLoggedIn = false;
    if (type == "playend") playend();
    if (type != "voice_message") return;
    // Test the code before parsing: data is a JSON object only after a success, and otherwise goes
    // to the listeners as it is.
    if (code != 0) return recognitionFailed(data);
    const Json message = Json::parse(data);
    // The duration is taken as milliseconds: a voicetime of 2500 is 2.5 seconds.
    recorded({message.text("text"), message.text("url"), Milliseconds{message.number64("voicetime")}});
}
