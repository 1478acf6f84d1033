#include "engine/runtime/TestDevice.h"
#include "engine/runtime/protectedStorage.h"

#include <gtest/gtest.h>

namespace fs = std::filesystem;

TEST(ProtectedStorage, OnlyItsOwnerReadsItAndNeverInTheClear) {
    TestDevice device;
    const DataFolder& data = Files::getme().data;
    ASSERT_TRUE(writeProtected("a.cfg", "open sesame"));
    ASSERT_TRUE(writeProtected("b.cfg", "open sesame"));
    EXPECT_EQ(readProtected("a.cfg"), "open sesame");
    EXPECT_EQ(asText(*data.read("a.cfg")).find("sesame"), std::string::npos);
    EXPECT_NE(data.read("a.cfg"), data.read("b.cfg"));
    for (const auto& entry : fs::recursive_directory_iterator{device.data.path})
        EXPECT_EQ(entry.status().permissions() & ~fs::perms::owner_all, fs::perms::none) << entry;
}

TEST(ProtectedStorage, WhatWasChangedCutOrSealedWithAnotherKeyIsNothing) {
    TestDevice device;
    const DataFolder& data = Files::getme().data;
    writeProtected("a.cfg", "open sesame");
    const Bytes sealed = *data.read("a.cfg");
    for (std::size_t at = 0; at < sealed.size(); ++at) {
        Bytes changed = sealed;
        changed[at] ^= 1;
        data.write("changed.cfg", changed);
        data.write("cut.cfg", std::span{sealed}.first(at));
        EXPECT_FALSE(readProtected("changed.cfg") || readProtected("cut.cfg")) << at;
    }
    data.remove("private");
    EXPECT_FALSE(readProtected("a.cfg"));
    writeProtected("b.cfg", "");
    EXPECT_EQ(readProtected("b.cfg"), "");
    EXPECT_FALSE(readProtected("a.cfg"));
}
