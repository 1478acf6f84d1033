/*
 * Steps through a skin's numbered pictures with a timer that runs on each frame of the game.
 * `start` goes back to the first picture, `advance` moves on once `delay` has passed, and `stop`
 * ends the timer and clears the picture before it calls the handler.
 */
#include "engine/component/Q8Animation.h"

Q8Animation::Q8Animation() {
    touchable = false;
    Container::addChild(image);
    setSize(100, 100);
}

void Q8Animation::read(const LayoutItem& keys) {
    Q8Component::read(keys);
    delay = Milliseconds{keys.integer("delay")};
    start();
}

void Q8Animation::addtexture() {
    constexpr int mostFrames = 1000; // the number may come from a server
    const std::vector<int> listed = skin().indices();
    // A list that ends in 8 gives 8 pictures; an empty one gives 1.
    const int count = std::clamp(listed.empty() ? 1 : listed.back(), 1, mostFrames);
    frames.assign(skin().name.empty() ? 0 : std::size_t(count), nullptr);
    if (frame >= frames.size()) frame = 0;
    if (running()) showFrame();
}

void Q8Animation::start(int times) {
    show();
    frame = 0;
    cyclesLeft = times;
    showFrame();
    if (!running()) timer = everyFrame([this] { advance(); });
}

void Q8Animation::stop() {
    timer.stop();
    image.setTexture(nullptr);
    // Taken out before the call, so that the handler may set a new one.
    if (const auto handler = std::exchange(onStop, {})) handler();
}

void Q8Animation::playOnce(bool once, std::function<void()> handler) {
    playsOnce = once;
    if (handler) onStop = guard(std::move(handler));
}

void Q8Animation::advance() {
    if (frames.empty() || Clock::getme().now() - shownAt < delay) return;
    frame = (frame + 1) % frames.size();
    if (frame == 0) {
        if (playsOnce) return stop();
        // With `times` 2, the first wrap leaves 1 and the second stops. A start value of 0 never
        // gets to 1.
        const bool lastCycle = cyclesLeft == 1;
        if (cyclesLeft > 0) --cyclesLeft;
        if (lastCycle) return stop();
    }
    showFrame();
}

void Q8Animation::showFrame() {
    shownAt = Clock::getme().now();
    if (frames.empty()) return image.setTexture(nullptr);
    if (!frames[frame]) frames[frame] = atlases().find(skin().name + '_' + std::to_string(frame + 1));
    image.setTexture(frames[frame]);
}
