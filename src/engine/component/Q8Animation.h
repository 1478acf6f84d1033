#pragma once

#include "engine/component/Q8Component.h"

// Plays the pictures name_1 to name_N, where N is the skin's largest index. It keeps running while hidden and takes no touches.
// An animation built from a layout loops from the start; a copy (in a Row, for example) waits for `start`.
class Q8Animation : public Q8Component {
public:
    Q8Animation();
    std::string_view qualifiedName() const override { return "Q8Animation"; }

    Milliseconds delay{}; // time per picture; no picture is skipped, even if the game runs slowly
    int maxCount() const { return int(frames.size()); }
    void setMaxCount(int count) { setBgImage(skin().name, std::to_string(count)); }

    void start(int times = 0); // shows the control and plays from the first picture; `times` <= 0 loops
    void stop();               // clears the picture and calls the playOnce handler
    bool running() const { return timer.running(); }
    // With `once`, every start plays a single cycle. The handler is called once, at the next stop.
    void playOnce(bool once, std::function<void()> handler = {});

    // Shows only this fraction (0 to 1) of each picture, e.g. for a health orb.
    void setMaskPosition(float share, PartImage::Side filledFrom = PartImage::bottom) { image.setPart(filledFrom, share); }
    Image& getImage() { return image; }

protected:
    void read(const LayoutItem&) override;
    void onCopied() override { stop(); }
    void addtexture() override;

private:
    void advance();
    void showFrame();

    PartImage image;
    std::vector<TextureRef> frames; // each is looked up when it is first shown
    Timer timer;
    Milliseconds shownAt{};
    std::size_t frame = 0;
    int cyclesLeft = 0;
    bool playsOnce = false;
    std::function<void()> onStop;
};
