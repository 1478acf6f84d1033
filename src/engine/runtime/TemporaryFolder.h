#pragma once

#include <filesystem>
#include <random>
#include <string>

// An empty folder for a test. The destructor deletes it.
struct TemporaryFolder {
    const std::filesystem::path path =
        std::filesystem::temp_directory_path() / ("test_" + std::to_string(std::random_device{}()));

    TemporaryFolder() { std::filesystem::create_directories(path); }
    ~TemporaryFolder() { std::filesystem::remove_all(path); }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;
};
