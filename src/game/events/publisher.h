#pragma once

#include <string>
#include <string_view>

// The publisher's web pages. Their addresses contain the player's name and ids.
namespace events {

std::string publisherAddress(std::string_view page); // with channel, role name, role id and user id
std::string shareLink(std::string_view page);        // with channel, role name in Base64 and role id

std::string activityPage(); // on the publisher's portal; empty if the build settings name none

// Opens `publisherAddress(page)`, inside the game if the device can do that. False if nothing opens. A dialog that opens a page
// must call `closePublisherPage` when it is hidden or closed.
bool openPublisherPage(std::string_view page);
void closePublisherPage();

}
