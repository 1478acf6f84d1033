/*
 * Turns the signals of login, connection and map loading into dialogs, notices and a busy box. The
 * constructor makes all subscriptions, and they belong to `scope`.
 */
#include "app/Announcer.h"

#include "engine/component/alertdialogmanager.h"
#include "engine/config/BdfManager.h"
#include "game/login/LoginFlow.h"
#include "game/map/MapLoader.h"
#include "game/script/notice.h"

namespace {

void showAlert(const LoginAlert& told) {
    Alert alert{.oneBtnName = std::string{told.button}, .outlivesMap = true};
    // The configured text comes first, and the alert's own words only replace it when it is empty.
    // If both are empty, no dialog appears.
    if (!told.section.empty()) alert.content = text(told.section, told.index);
    if (alert.content.empty()) alert.content = told.text;
    if (told.leadsToLogin) alert.oneBtnFun = [] { LoginFlow::getme().toSelectServer(); };
    if (!alert.content.empty()) alertdialogmanager::setAlertDialog(std::move(alert));
}

}

Announcer::Announcer() {
    scope.listen(LoginFlow::getme().alerted, showAlert);
    scope.listen(LoginFlow::getme().busy, [this](std::string_view words) { stageNotice(words); });
    scope.listen(TcpSock::getme().refused, [] { notice("正在重新连接,请稍后再试"); });
    scope.listen(MapLoader::getme().failed, [this](std::string_view words) { mapFailed(words); });
    scope.listen(Session::getme().progressChanged, [this](Progress) { untilProgress.reset(); });
}

void Announcer::stageNotice(std::string_view words) {
    // Empty words mean that the wait is over.
    if (words.empty()) return busyBox.reset();
    if (!busyBox) busyBox.emplace();
    busyBox->setMessage(words);
}

void Announcer::mapFailed(std::string_view words) {
    const auto retry = [] { MapLoader::getme().retry(); };
    // `emplace` ends the scope of an earlier question, so a second failure doesn't leave two of
    // them open.
    alertdialogmanager::setAlertDialog(untilProgress.emplace(), {.content = std::string{words}, .oneBtnFun = retry});
}
