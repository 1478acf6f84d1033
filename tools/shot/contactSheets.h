#pragma once

#include <filesystem>
#include <vector>

// Writes small copies of these PNG files, nine a sheet, to STEM-1.png, STEM-2.png, …; returns the sheets.
std::vector<std::filesystem::path> writeContactSheets(const std::vector<std::filesystem::path>& pictures,
                                                      const std::filesystem::path& stem);
