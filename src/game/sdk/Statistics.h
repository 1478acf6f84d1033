#pragma once

#include "engine/runtime/Client.h"

#include <map>
#include <string>

// Sends usage statistics through the device extension; each `report` is a JSON text. A desktop sends none.
class Statistics : public One<Statistics, Lifetime::run> {
public:
    void data_init(); // call it once, when `channelSdk` is ready
    void data_register(const std::string& userId);
    void data_roleData(const std::string& report);
    void data_quest(const std::string& report);
    void data_event(const std::string& name, const std::string& report = {});

    // Each started order is reported as finished only once.
    void data_paystart(const std::string& orderId, const std::string& report);
    void data_payfinish(const std::string& orderId);
    void data_payfinish() { data_payfinish(lastOrderID); }

private:
    std::map<std::string, std::string> started; // reports, by order id
    std::string lastOrderID;
};
