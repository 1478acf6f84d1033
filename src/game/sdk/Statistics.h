#pragma once

#include "engine/runtime/Client.h"

#include <map>
#include <string>

// What the device extension's usage statistics are told. Reports are JSON texts. Nothing leaves a desktop.
class Statistics : public One<Statistics, Lifetime::run> {
public:
    void data_init(); // once, when the channel is ready
    void data_register(const std::string& userId);
    void data_roleData(const std::string& report);
    void data_quest(const std::string& report);
    void data_event(const std::string& name, const std::string& report = {});

    // An order that was started is reported as finished once, whoever learns of it first.
    void data_paystart(const std::string& orderId, const std::string& report);
    void data_payfinish(const std::string& orderId);
    void data_payfinish() { data_payfinish(lastOrderID); } // the one started last, for who can't name it

private:
    std::map<std::string, std::string> started; // the orders' reports
    std::string lastOrderID;
};
