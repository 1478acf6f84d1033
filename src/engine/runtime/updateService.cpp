#include "engine/runtime/updateService.h"

#include "engine/runtime/Files.h"
#include "engine/runtime/RequestController.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/codepage.h"
#include "engine/runtime/deviceInfo.h"
#include "engine/runtime/log.h"
#include "engine/runtime/text.h"

namespace {

constexpr auto infoFile = "update.info";

std::optional<updateService::Answer> readAnswer(const std::string& reply) {
    const Json answer = Json::parse(reply);
    if (answer.text("ErrorCode", "") != "0") return {};
    const Json data = Json::parse(answer.text("Data"));
    StartParameters servers{data.text("cdn", ""), data.text("cashurl", ""), data.text("positiveurl", "")};
    if (!servers.cdn.empty() && !servers.cdn.ends_with('/')) servers.cdn += '/';
    if (!isWebAddress(servers.appurl)) servers.appurl.clear();
    return updateService::Answer{std::move(servers), data.text("appstoreurl", "")};
}

}

void updateService::ask(const Scope& owner, const std::string& version, std::function<void(std::optional<Answer>)> then) {
    const std::string query = RequestController::query({{"ver", version},
                                                        {"plat", SystemUtil::isIOS() ? "ios" : "android"},
                                                        {"appid", deviceInfo::getAppID()},
                                                        {"appver", std::string{SystemUtil::applicationVersion}}});
    RequestController::getme().requestdata(
        owner,
        {.url = WebServices::getme().update + "getUpdate.php", .params = query, .contentType = "application/json:charset=utf-8"},
        [then = std::move(then)](RequestController::Reply reply) {
            std::optional<Answer> answer;
            if (reply) guarded("answer of the update service", [&] { answer = readAnswer(*reply); });
            then(std::move(answer));
        });
}

std::optional<updateService::Info> updateService::stored() {
    std::optional<Info> found;
    if (const auto file = Files::getme().data.read(infoFile))
        guarded(infoFile, [&] {
            const Json info = Json::parse(fromGB2312(asText(*file)));
            if (info.has("ver")) found = {info.text("ver"), {info.text("cdn", ""), "", info.text("appurl", "")}};
        });
    return found;
}

void updateService::store(const Info& info) {
    const std::string json = jsonObject({{"appurl", info.servers.appurl}, {"cdn", info.servers.cdn}, {"ver", info.version}});
    Files::getme().data.write(infoFile, asBytes(toGB2312(json)));
}
