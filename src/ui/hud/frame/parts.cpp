/*
 * Building blocks for the HUD: raising controls above others, numbers drawn with digit pictures,
 * picture sequences run by a timer, and cards that make one offer. A flipbook's timer reads the
 * list that open() fills, so both ways of playing go through open() first. A card's taps and its
 * timer both lead to end(), which hides the card before it calls `ended`.
 */
#include "ui/hud/frame/parts.h"

#include "engine/component/doubleTap.h"
#include "ui/widgets/itembox.h"

namespace hud {

void bringToFront(Q8Component& control) {
    if (Container* parent = control.parent()) parent->addChild(control);
}

void bringOverAll(Q8Component& control) {
    // Climbs from host to host and stops at the dialog, which itself isn't moved.
    for (Q8Component* part = &control; part && !dynamic_cast<Q8Dialog*>(part); part = part->host()) bringToFront(*part);
}

StripNumber::StripNumber(Q8Component& holder, const Strip& strip, Point at, float room)
    : image(holder.atlases().find(strip.picture)), strip(strip), at(at), room(room) {
    image.touchable = false;
    holder.addChild(image);
    show("");
}

void StripNumber::show(std::string text) {
    image.setNumData(std::move(text), strip.glyphWidth, strip.glyphHeight, strip.glyphs);
    // Set anew for each text, so a short number after a long one returns to full size. A `room` of
    // 0 means no limit.
    image.setScale(room > 0 && image.width() > room ? room / image.width() : 1);
    image.setPosition(at);
}

void StripNumber::showCentred(std::string text, float room) {
    show(std::move(text));
    // Cut to whole points: a width of 35 in a room of 50 moves the number by 7.
    image.setX(at.x + std::trunc((room - image.width()) / 2));
}

Flipbook::Flipbook(Q8Component& panel) : panel(panel) {
    panel.touchable = false;
    panel.setBgImage("");
    panel.addChild(shown);
}

void Flipbook::open(std::string_view prefix, int count) {
    // The running timer reads `pictures`, so it must stop before the list is cleared. `count` must
    // be at least 1, as the first picture is shown at once.
    timer.stop();
    pictures.clear();
    for (int number = 1; number <= count; ++number)
        pictures.push_back(panel.atlases().find(formatText("%s%d_1", prefix, number)));
    shown.setTexture(pictures.front());
}

void Flipbook::loop(std::string_view prefix, int count, Milliseconds each) {
    open(prefix, count);
    timer = panel.every(each, [this](int turn) { shown.setTexture(pictures[std::size_t(turn) % pictures.size()]); });
}

void Flipbook::playOnce(std::string_view prefix, int count, Milliseconds each) {
    open(prefix, count);
    panel.show();
    const auto turnPage = [this, count](int turn) {
        // With a count of 3, turns 1 and 2 show the second and third picture, and turn 3 hides the
        // panel.
        if (turn < count) shown.setTexture(pictures[std::size_t(turn)]);
        else panel.hide();
    };
    timer = panel.every(each, turnPage, count);
}

PromptCard::PromptCard(Q8Component& card, std::function<bool(End)> ended) : card(card), ended(std::move(ended)) {
    card.hide();
    card.onTap([this](Triggered& tap) { onTap(tap); });
}

void PromptCard::takeTapsOf(Q8Button& button) {
    button.onTap([this](Triggered& tap) { onTap(tap); });
}

void PromptCard::onTap(Triggered& tap) {
    tap.stopped = true; // a tap on the button must not reach the card too
    if (!dynamic_cast<itembox*>(&tap.target)) end(End::tapped);
}

void PromptCard::offer(Milliseconds wanted) {
    patience = wanted;
    // Otherwise the time of an earlier offer could end this one.
    timer.stop();
    card.show();
    bringToFront(card);
    if (patience > 0ms) timer = card.after(patience, [this] { end(End::timeUp); });
}

void PromptCard::end(End how) {
    if (!isUp()) return;
    withdraw(); // first, because `ended` may make the next offer
    if (!ended(how)) offer(patience);
}

// The second tap of a double tap must not answer the next offer.
void PromptCard::withdraw() {
    dropSecondTap();
    timer.stop();
    card.hide();
}

}
