#pragma once

#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/TextField.h"

#include <deque>

// For benchmarks: as many still labels and pictures as some objects have drawn, and nothing else of them. It shows either those or itself.
class StillCopy {
public:
    // Make it after a frame in which the stage has drawn nothing but the originals, as they usually look.
    StillCopy(Stage& stage, std::vector<DisplayObject*> all, const TextureRef& picture) : originals(std::move(all)) {
        const std::size_t quads = stage.quadsDrawn();
        stage.background.addChild(still);
        for (const DisplayObject* original : originals) copyLabels(*original);
        showStill(true);
        stage.draw();
        for (std::size_t drawn = stage.quadsDrawn(); drawn < quads; ++drawn) still.addChild(pictures.emplace_back(picture));
    }

    void showStill(bool on) {
        for (DisplayObject* original : originals) original->setVisible(!on);
        still.setVisible(on);
    }

private:
    void copyLabels(const DisplayObject& object) {
        if (!object.visible()) return;
        if (const auto* label = dynamic_cast<const TextField*>(&object); label && label->length() > 0) {
            TextField& copy = labels.emplace_back();
            copy.setFormat(label->format());
            copy.setOutline(Outline{});
            copy.setSize(label->width(), label->height());
            copy.setText(label->shownText());
            still.addChild(copy);
        }
        if (const auto* container = dynamic_cast<const Container*>(&object))
            for (const DisplayObject* child : container->children()) copyLabels(*child);
    }

    const std::vector<DisplayObject*> originals;
    Container still;
    std::deque<TextField> labels;
    std::deque<Image> pictures;
};
