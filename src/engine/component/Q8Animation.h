#pragma once

#include "engine/component/Q8Component.h"

// Plays the pictures name_1 to name_N, N being the largest index of its skin; also while it is hidden. One of a layout loops from
// the start. It takes no touches.
class Q8Animation : public Q8Component {
public:
    Q8Animation();
    std::string_view qualifiedName() const override { return "Q8Animation"; }

    Milliseconds delay{}; // from one picture to the next; a frame of the screen at least
    int maxCount() const { return int(frames.size()); }
    void setMaxCount(int count) { setBgImage(skin().name, std::to_string(count)); }

    void start(int times = 0); // shows it, from the first picture; 0 or less: again and again
    void stop();               // it is empty then, and its handler is called
    bool running() const { return timer.running(); }
    // Makes every start play one cycle, or no more. The handler is called once, at the next stop.
    void playOnce(bool once, std::function<void()> handler = {});

    // Only this share of each picture shows: an orb that runs dry.
    void setMaskPosition(float share, PartImage::Side filledFrom = PartImage::bottom) { image.setPart(filledFrom, share); }
    Image& getImage() { return image; }

protected:
    void read(const LayoutItem&) override;
    void addtexture() override;

private:
    void advance();
    void showFrame();

    PartImage image;
    std::vector<TextureRef> frames; // null until it was found
    Timer timer;
    Milliseconds shownAt{};
    std::size_t frame = 0;
    int cyclesLeft = 0;
    bool playsOnce = false;
    std::function<void()> onStop;
};
