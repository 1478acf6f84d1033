/*
 * Sends a client error through TcpSock as one message.
 */
#include "engine/network/records.h"

#include "engine/network/TcpSock.h"

void stClientErrorMsg::sendClientError(std::string_view title, std::string_view text) {
    TcpSock::getme().send(stClientErrorMsg{title, text});
}
