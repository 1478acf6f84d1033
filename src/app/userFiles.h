#pragma once

#include "engine/runtime/Files.h"
#include "engine/runtime/SystemUtil.h"

// The folders of this version and of the installation, among the user's documents. Other versions' folders are deleted, after what
// they knew of the player has been moved to the installation's.
std::unique_ptr<Files> openUserFiles(const std::filesystem::path& assets, const std::filesystem::path& documents,
                                     std::string_view version = SystemUtil::applicationVersion);

// Drawn once for an installation: servers can tell it from others, and learn nothing of the machine.
std::string installationId();
