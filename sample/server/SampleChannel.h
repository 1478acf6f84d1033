#pragma once

#include <string>

// The one player of the channel that the robot's phone stands for. The roles are those of the sample account.
namespace SampleChannel {

inline constexpr char label[] = "sample", user[] = "1001", token[] = "channel-token";
inline std::string account() { return std::string{label} + '_' + user; }

}
