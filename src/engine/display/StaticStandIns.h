/*
 * Takes the number of quads in the last frame, copies the visible labels of the originals, and
 * fills up with pictures until a frame has as many quads again. Afterwards show() switches between
 * the originals and the copies.
 */
#pragma once

#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/TextField.h"

#include <deque>

// For benchmarks: replaces some objects by static labels and pictures with the same number of quads.
class StaticStandIns {
public:
    // Create it after a frame that contained nothing but the originals.
    StaticStandIns(Stage& stage, std::vector<DisplayObject*> all, const TextureRef& picture) : originals(std::move(all)) {
        const std::size_t quads = stage.quadsDrawn();
        stage.background.addChild(standIns);
        // Must come before show(true), which hides the originals: copyLabels() skips whatever is
        // hidden, along with its children.
        for (const DisplayObject* original : originals) copyLabels(*original);
        show(true);
        stage.draw();
        // If the originals took 50 quads and the labels take 30, this adds 20 pictures, counting
        // one quad for each.
        for (std::size_t drawn = stage.quadsDrawn(); drawn < quads; ++drawn) standIns.addChild(pictures.emplace_back(picture));
    }

    void show(bool on) {
        for (DisplayObject* original : originals) original->setVisible(!on);
        standIns.setVisible(on);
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
            standIns.addChild(copy);
        }
        if (const auto* container = dynamic_cast<const Container*>(&object))
            for (const DisplayObject* child : container->children()) copyLabels(*child);
    }

    const std::vector<DisplayObject*> originals;
    Container standIns;
    // A deque, because emplace_back leaves references to earlier elements valid, and the container
    // has been given those.
    std::deque<TextField> labels;
    std::deque<Image> pictures;
};
