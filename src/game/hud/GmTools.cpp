/*
 * Backs the GM console and the sending of chat lines. Rights are read from the main player at each
 * call, so a changed GM type takes effect at once.
 */
#include "game/hud/GmTools.h"

#include "engine/component/Q8UIManager.h"
#include "engine/network/TcpSock.h"
#include "engine/runtime/development.h"
#include "game/creatures/MainPlayer.h"
#include "game/login/Session.h"

namespace hud {

namespace {

// Without a main player nobody counts as a game master, and `getme` isn't reached.
bool isGameMaster() { return MainPlayer::live() && MainPlayer::getme().m_btGmType > 0; }

}

bool GmTools::stopsAutoQuest() const { return boStopAutoqst_GM && isGameMaster(); }

void GmTools::toggleStatistics() {
    // The optional is the switch itself: the counter exists only while it is on.
    if (statistics) statistics.reset();
    else statistics.emplace();
}

bool openConsoleIfAllowed() { return (development::isOn || isGameMaster()) && openDialog("DebugDialog"); }

bool sendChatMsg(std::string words, ChatMessageEnDecoder::Channel channel, const std::string& privateTarget) {
    if (words.empty()) return false;
    const Session& session = Session::getme();
    // Fields not named here keep the record's defaults; the sender comes from the session.
    return TcpSock::getme().send(ChatMessageEnDecoder{.btChatType = channel,
                                                      .szName = session.szName,
                                                      .dwSrcOnlyId = session.dwUserOnlyId,
                                                      .szTargetName = privateTarget,
                                                      .szChatMsg = std::move(words)});
}

}
