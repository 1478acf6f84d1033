/*
 * Carries reports from native threads to the main loop: `report` stores them under a lock, and
 * `deliver` emits them in order.
 */
#include "engine/runtime/Platform.h"

#include "engine/runtime/log.h"

void NativeExtension::report(std::string code, std::string level) {
    const std::lock_guard lock{mutex};
    reported.emplace_back(std::move(code), std::move(level));
}

void NativeExtension::deliver() {
    std::vector<std::pair<std::string, std::string>> events;
    {
        const std::lock_guard lock{mutex};
        // Handlers run without the lock, so they may call `report`; that event waits for the next
        // `deliver`.
        events.swap(reported);
    }
    // Guarded one by one, so a throwing handler doesn't lose the later events.
    for (const auto& [code, level] : events) guarded("native event", [&] { status(code, level); });
}

Json askNative(NativeExtension* extension, std::string_view function, const std::vector<NativeExtension::Argument>& arguments) {
    return extension ? extension->call(function, arguments) : Json{};
}

void Platform::deliver() {
    for (const auto& extension : {&deviceExtension, &voiceExtension, &channelExtension})
        if (*extension) (*extension)->deliver();
}
