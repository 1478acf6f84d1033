#pragma once

#include <string>

// The only account of the distribution channel that tools/robot/Phone.h simulates.
namespace SampleChannel {

inline constexpr char label[] = "sample", user[] = "1001", token[] = "channel-token";
inline std::string account() { return std::string{label} + '_' + user; }

}
