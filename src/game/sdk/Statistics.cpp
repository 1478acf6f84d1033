/*
 * Passes each report to the device extension as one call whose first argument names its kind.
 * Started orders are kept by id until they are finished.
 */
#include "game/sdk/Statistics.h"

#include "engine/runtime/Platform.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/log.h"

namespace {

// A failure of the statistics must not stop what the player was doing.
void tell(const std::vector<NativeExtension::Argument>& report) {
    guarded("usage statistics", [&] { askNative(Platform::getme().device(), "dataStatitics", report); });
}

}

void Statistics::data_init() { tell({"init"}); }
void Statistics::data_register(const std::string& userId) { tell({"register", userId}); }
void Statistics::data_roleData(const std::string& report) { tell({"roleData", report}); }
void Statistics::data_quest(const std::string& report) { tell({"quest", report}); }
void Statistics::data_event(const std::string& name, const std::string& report) { tell({"event", name, report}); }

void Statistics::data_paystart(const std::string& orderId, const std::string& report) {
    // Kept because iOS needs the whole report again at the finish.
    started[orderId] = report;
    lastOrderID = orderId;
    tell({"paystart", report});
}

void Statistics::data_payfinish(const std::string& orderId) {
    // Taking the order out makes a second finish, or one for an unknown id, do nothing. On Android
    // order "b" is finished as "b", on iOS with its stored report.
    const auto order = started.extract(orderId);
    if (!order.empty()) tell({"payfinish", SystemUtil::isIOS() ? order.mapped() : order.key()});
}
