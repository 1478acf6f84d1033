#include "engine/component/Q8Button.h"

#include "engine/component/Q8TouchSheet.h"

Q8Button::Q8Button() {
    tap.steady = false; // the finger may move, as long as it stays on the button
    addChildAt(contents, 0);
    contents.addChild(body);
    contents.addChild(front);
    field.touchable = false;
    field.setShrink(true);
    field.setOutline(Q8Filter::Q8buttonFilterARR);
}

void Q8Button::read(const LayoutItem& keys) {
    // The offsets are read first, so that any arranging during the base class's `read` already
    // uses them.
    textOffset = keys.pair("textoffset");
    downTextOffset = keys.pair("downtextoffset");
    TextComponent::read(keys);
    if (const std::string index = keys.text("frontimageidx"); !index.empty()) setFgImage(keys.text("frontimage"), index);
}

Q8Button::State Q8Button::state() const {
    if (!enabled()) return State::disabled;
    return looksDown() ? State::down : press == Press::over ? State::over : State::up;
}

void Q8Button::setSelected(bool on) {
    const bool wasSelected = std::exchange(heldSelected, on);
    // Drops a press in progress and redraws. A selected button still looks down, through
    // `looksDown`.
    onPress(Press::up);
    if (on && !wasSelected) Q8TouchSheet::bringIntoView(*this);
}

void Q8Button::setFgImage(const std::string& name, const std::string& index) {
    frontPicture = name.empty() ? "" : name + '_' + index;
    front.setTexture(name.empty() ? nullptr : atlases().find(frontPicture));
    arrange();
}

void Q8Button::setTextOffset(Point offset) {
    textOffset = offset;
    arrange();
}

void Q8Button::setDownTextOffset(Point offset) {
    downTextOffset = offset;
    arrange();
}

void Q8Button::addtexture() {
    for (std::size_t i = 0; i < pictures.size(); ++i) {
        // State `down` is 2, which gives skin index 21.
        const std::string name = skin().picture(int(i) * 10 + 1);
        pictures[i] = name.empty() ? nullptr : atlases().find(name, Atlases::Search::baseFirst);
    }
    missing = pictures[0] || skin().name.empty() ? nullptr : standInFor(skin().name);
    if (missing) contents.addChildAt(*missing, 0);
    if (!frontPicture.empty()) front.setTexture(atlases().find(frontPicture));
    showState();
}

void Q8Button::onPress(Press now) {
    press = now;
    showState();
}

void Q8Button::showState() {
    const TextureRef& own = pictures[std::size_t(state())];
    body.setTexture(own ? own : pictures[0]);
    contents.setAlpha(state() == State::disabled && !own ? 0.5f : 1);
    field.setGrey(state() == State::disabled);
    field.setAlpha(state() == State::disabled ? 0.65f : 1);
    contents.setScale(state() == State::down && !own ? 0.9f : 1);
    if (body.texture()) setSize(body.width(), body.height());
    // Needed even after `setSize`, which does nothing if the size is the same, while the scale or
    // the caption's offset may have changed.
    arrange();
}

void Q8Button::arrange() {
    const Point whole{width(), height()};
    // Keeps shrunken contents centred: at scale 0.9, a width of 100 moves them 5 to the right.
    contents.setPosition(whole * ((1 - contents.scale().x) / 2));
    front.setPosition(std::floor(std::trunc(whole.x - front.width()) / 2), std::floor(std::trunc(whole.y - front.height()) / 2));
    if (missing) missing->setSize(whole.x, whole.y);
    field.setSize(whole.x, whole.y);
    field.setPosition(state() == State::down ? downTextOffset : textOffset);
}
