/*
 * Recordings go to the voice service, whose answer brings the recognised words and an address, and
 * `deliver` sends these as a chat line. Since answers name no recording, `recordedFor` and
 * `answersAwaited` together keep them matched to one destination. For playback, a tap starts a
 * message directly, while arriving lines queue their addresses per channel and a one-second timer
 * starts the next. Both ways share `play` and `playbackEnded`, which keep the playing state and
 * the game's sound in step.
 */
#include "game/social/chat/VoiceChat.h"

#include "engine/display/Markup.h"
#include "engine/runtime/Sounds.h"
#include "engine/runtime/Window.h"
#include "game/creatures/MainPlayer.h"
#include "game/hud/GmTools.h"
#include "game/login/Session.h"
#include "game/map/MapLoader.h"
#include "game/map/gamemap.h"
#include "game/script/notice.h"
#include "game/settings/UserSettings.h"
#include "game/social/chat/lineMarkup.h"

namespace social {

namespace {

constexpr std::size_t mostWaitingVoices = 20; // for each channel
constexpr Milliseconds longestRecognition = 15s;
constexpr auto noService = "当前无法使用语音";

// Waiting messages play in this order of channels.
constexpr std::pair<Channel, bool stUserSettingsEndecoder::*> autoPlaySettings[] = {
    {Channel::CHAT_TYPE_REFMSG, &stUserSettingsEndecoder::boAutoNearspeak},
    {Channel::CHAT_TYPE_WORLD, &stUserSettingsEndecoder::boAutoWroldspeak},
    {Channel::CHAT_TYPE_CLAN, &stUserSettingsEndecoder::boAutoGuildspeak},
    {Channel::CHAT_TYPE_GROUP, &stUserSettingsEndecoder::boAutoTeamspeak}};

}

VoiceChat::VoiceChat() {
    voicesdk& service = voicesdk::getme();
    scope.listen(service.recorded, [this](const voicesdk::Recording& recording) { deliver(recording); });
    scope.listen(service.recognitionFailed, [this](const std::string& reason) {
        // A failure is an answer too. The count stops at 0 because `startRecording` may have
        // written this one off already.
        answersAwaited = std::max(answersAwaited - 1, 0);
        notice("很抱歉,语音识别失败了:(,请再试试.错误原因:" + escapeMarkup(reason));
    });
    scope.listen(service.playend, [this] { playbackEnded(); });
    scope.listen(MapLoader::getme().entered, [](const MapLoader::Record&) { connect(); }); // retries on each map until ready
    scope.listen(Chat::getme().lineShown, [this](const SharedLine& line) { AddAutoPlayAudio(*line); });
    scope.every(1s, [this] { playNextWaiting(); });
}

VoiceChat::~VoiceChat() {
    // `live` can give null here, when the service is already gone.
    if (voicesdk* service = voicesdk::live(); service && isPlayingAudio) service->stopAudio();
}

void VoiceChat::connect() {
    const Session& session = Session::getme();
    voicesdk::getme().init(session.dwUserOnlyId.text(), MainPlayer::getme().name(), session.szIp);
}

// Recording

bool VoiceChat::startRecording(const ChatDestination& destination) {
    if (isRecording) return false;
    if (!voicesdk::getme().logined()) {
        notice(noService);
        return false;
    }
    // An answer of the service doesn't say which recording it is for. So the destination can't change while one is awaited.
    if (Clock::getme().now() >= answerDue) answersAwaited = 0;
    if (destination != recordedFor && answersAwaited > 0) {
        notice("操作频繁，请稍后再试");
        return false;
    }
    isRecording = true;
    // This is set only after the checks above, so a refused attempt doesn't redirect a recording
    // that is still being recognised.
    recordedFor = destination;
    Sounds::getme().changeOutSound();
    voicesdk::getme().record(destination.channel);
    return true;
}

void VoiceChat::sendRecording() {
    // Clears the flag and does nothing if no recording runs, so a repeated call isn't counted
    // twice.
    if (!std::exchange(isRecording, false)) return;
    ++answersAwaited;
    // There is one deadline for all awaited answers, and each sending moves it forward.
    answerDue = Clock::getme().now() + longestRecognition;
    voicesdk::getme().stoprecord();
    gamemap::getme().playBgSound();
}

void VoiceChat::cancelRecording() {
    if (!std::exchange(isRecording, false)) return;
    voicesdk::getme().cancelrecord();
    // A recording may be cancelled when there is no map any more, hence the test.
    if (const gamemap* map = gamemap::live()) map->playBgSound();
}

void VoiceChat::deliver(const voicesdk::Recording& recording) {
    answersAwaited = std::max(answersAwaited - 1, 0);
    if (!recordedFor) return;                      // another character has recorded it
    const Window::Hearing spoken{Window::getme()}; // counts as a tap, so that the player is told if it can't be sent
    // The destination is the one from the start of the recording, even if the player has changed
    // the tab since. It stays set, because more answers for it may follow.
    hud::sendChatMsg(voiceText({recording.text, recording.url, recording.voicetime}), recordedFor->channel, recordedFor->target);
}

// Playing

void VoiceChat::toggle(const SharedLine& line) {
    // Stopping by tap ends the playback here directly. A `playend` that comes afterwards finds
    // `isPlayingAudio` false and changes nothing.
    if (playsByTap(line)) {
        voicesdk::getme().stopAudio();
        return playbackEnded();
    }
    // The line must hold a voice message, otherwise `std::get` throws.
    if (!play(std::get<VoiceMessage>(line->body).address)) return notice(noService);
    tappedLine = line;
    playbackChanged();
}

void VoiceChat::AddAutoPlayAudio(const ChatLine& line) {
    const auto* voice = std::get_if<VoiceMessage>(&line.body);
    if (!voice || line.sender.empty() || isOwnLine(line) || !voicesdk::getme().logined()) return;
    if (Window::getme().isMinimised()) return; // otherwise they would all play one after the other when the player returns
    // Channels outside the table, such as private ones, are never queued for automatic playing.
    for (const auto& [channel, isOn] : autoPlaySettings) {
        if (channel != line.channel || !(settinginfo().*isOn)) continue;
        std::deque<std::string>& addresses = waiting[channel];
        if (addresses.size() == mostWaitingVoices) addresses.pop_front();
        addresses.push_back(voice->address);
    }
}

void VoiceChat::playNextWaiting() {
    if (!voicesdk::getme().logined()) return playbackEnded(); // after a logout, the service emits no `playend`
    if (Window::getme().isMinimised()) {                      // the player may be in a call
        if (isPlayingAudio) voicesdk::getme().stopAudio();
        return playbackEnded();
    }
    // Waiting messages don't interrupt a running one, nor a recording. They are tried again a
    // second later.
    if (isPlayingAudio || isRecording) return;
    for (const auto& [channel, isOn] : autoPlaySettings) {
        std::deque<std::string>& addresses = waiting[channel];
        // The setting is checked again, so a channel that was switched off stays silent. Its
        // addresses remain and play if it is switched on again.
        if (!(settinginfo().*isOn) || addresses.empty()) continue;
        // `play` gets a reference into the queue, so the address can be removed only afterwards.
        // It is removed even if playing failed, so a bad address can't block the others.
        play(addresses.front());
        addresses.pop_front();
        return;
    }
}

bool VoiceChat::play(const std::string& address) {
    voicesdk::getme().stopAudio();
    if (!voicesdk::getme().playAudio(address)) return false;
    isPlayingAudio = true;
    Sounds::getme().changeOutSound();
    return true;
}

void VoiceChat::playbackEnded() {
    // Callers may call this at any time, as only the first call after a start has an effect.
    if (!std::exchange(isPlayingAudio, false)) return;
    tappedLine.reset();
    // During a recording the game stays silent. `sendRecording` or `cancelRecording` brings the
    // sound back.
    if (!isRecording) gamemap::getme().playBgSound();
    playbackChanged();
}

}
