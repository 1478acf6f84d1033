// The launcher. Its widgets have no names, so they are found by their texts.

#include "engine/display/Stage.h"
#include "engine/display/findText.h"
#include "vocabulary.h"

namespace {

const Place wordsPlace{"words", [](Words& words) {
                           const std::string wanted = words.word("what shows there");
                           const Container& stage = Stage::getme().root;
                           const TextField* text = findText(stage, wanted);
                           if (!text) throw std::runtime_error("nothing shows " + wanted);
                           const Rect place = text->boundsIn(stage);
                           return Point{place.x + place.width / 2, place.y + place.height / 2};
                       }};

const Condition wordsShow{"words", [](Words& words) { return findText(Stage::getme().root, words.text("a text")) != nullptr; }};

}
