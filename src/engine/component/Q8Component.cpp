/*
 * Gives controls their size and place, their skin and their response to taps. A new size makes the
 * child controls place themselves again, and `setPosition` adds the notch's shift last. Pictures
 * come from the nearest control upwards that has atlases of its own, so a new parent can mean new
 * pictures. For a touch, `onTouch` lets the innermost control that takes taps follow the finger,
 * and a finished tap goes to `trigger`, which runs the watchers, then `act`, then the tap handlers
 * from the control outwards.
 */
#include "engine/component/Q8Component.h"

#include "engine/component/Notch.h"
#include "engine/component/doubleTap.h"
#include "engine/display/Stage.h"
#include "engine/runtime/log.h"
#include "engine/runtime/text.h"

namespace {

// Visits the nearest controls below the container: it looks through plain containers, but not into
// a control. A caller that wants the whole tree recurses in `visit`.
void eachControlIn(const Container& container, const std::function<void(Q8Component&)>& visit) {
    // Iterates by index, because `visit` may add children.
    for (std::size_t i = 0; i < container.children().size(); ++i) {
        DisplayObject* child = container.children()[i];
        if (auto* control = dynamic_cast<Q8Component*>(child)) visit(*control);
        else if (const auto* plain = dynamic_cast<Container*>(child)) eachControlIn(*plain, visit);
    }
}

// Rounds half the room to a whole number, with halves going up: 5 gives 3, and -5 gives -2.
float halfUp(float room) { return std::floor(room / 2 + 0.5f); }

// True if something else, such as a question, has covered the control since the finger went down on it. Checks both places of the
// finger, because it or the control may have moved a little.
bool isCovered(const Q8Component& control, const Touch& touch) {
    const auto isUnderOther = [&](Point place) {
        const DisplayObject* top = Stage::getme().root.hit(place);
        return top && !top->isWithin(control);
    };
    return isUnderOther(touch.first) && isUnderOther(touch.now);
}

}

float stageWidth() { return Stage::getme().StageWidth; }
float stageHeight() { return Stage::getme().StageHeight; }

Q8Component::~Q8Component() = default;

// A broken server may send a list so long that building it would block the game for many seconds.
void Q8Component::checkRoom(std::size_t children) {
    constexpr std::size_t most = 10'000;
    if (children > most) throw std::length_error(formatText("a list has more than %d rows", most));
}

void Q8Component::addTo(Container& holder, DisplayObject& child) {
    // A child that is already in this holder adds no row, so it isn't counted again.
    checkRoom(holder.children().size() + (child.parent() != &holder));
    holder.addChild(child);
}

void Q8Component::read(const LayoutItem& keys) {
    const Rect rect = keys.rect("rect");
    uiSize = {rect.width, rect.height};
    setSize(rect.width, rect.height);
    setPosition(rect.x, rect.y);
    // Comes after the size, from which `autolocation` works out the spare room.
    setLocation(keys.integer("location"));
    onPurpose = keys.text("onpurpose");
    textureScale = keys.pair("texScale", {1, 1});
    // Comes after the size and `textureScale`, because `addtexture` uses both.
    setBgImage(keys.text("bgimageurl"), keys.text("bgimageidx"));
}

// Ends this control's scope and those of the controls below it. A control with `item` set is
// passed over, along with everything inside it.
void Q8Component::silence() {
    end();
    eachControl([](Q8Component& control) {
        if (!control.item) control.silence();
    });
}

void Q8Component::noteFault(std::string wanted, std::string found) const {
    LayoutFaults::getme().add({layout ? layout->name : "", ID, std::move(wanted), std::move(found)});
}

// The tree

Q8Component* Q8Component::host() const { return within<Q8Component>(); }

void Q8Component::eachControl(const std::function<void(Q8Component&)>& visit) const { eachControlIn(*this, visit); }

// Looks only at the nearest controls, not inside them. If an id occurs twice, the first child
// wins.
Q8Component* Q8Component::getComponent(int id) const {
    Q8Component* found = nullptr;
    eachControl([&](Q8Component& control) {
        if (!found && control.ID == id) found = &control;
    });
    return found;
}

void Q8Component::setVisible(bool on) {
    if (on == visible()) return;
    Container::setVisible(on);
    // The controls inside are told as well, although their own `visible` stays true.
    if (!on) leaveScreen();
}

// Climbs until an object is hidden or has no parent. It arrives at the root only if the control is
// attached and nothing on the way is hidden.
bool Q8Component::isOnScreen() const {
    const DisplayObject* top = this;
    while (top->visible() && top->parent()) top = top->parent();
    return top == &Stage::getme().root;
}

void Q8Component::leaveScreen() {
    onLeftScreen();
    eachControl([](Q8Component& control) { control.leaveScreen(); });
}

void Q8Component::onParentChanged() {
    if (!parent()) return leaveScreen();
    // Comes before placing, because a new picture may change the size that `autolocation` works
    // with.
    if (!source) dressGuests();
    autolocation();
}

// A control made in code takes its pictures from its parent's atlases, so it looks them up again when it gets a new parent.
void Q8Component::dressGuests() {
    addtexture();
    eachControl([](Q8Component& control) {
        // A control with a `source` ends the descent, since the controls inside it find their
        // pictures there.
        if (!control.source) control.dressGuests();
    });
}

// Size and place

Rect Q8Component::bounds() const { return Container::bounds().around({0, 0, size.x, size.y}); }

void Q8Component::setSize(float width, float height) {
    if (size == Point{width, height}) return;
    size = {width, height};
    if (background) background->fit(size);
    onResized();
    // The places of the children depend on this size, so they are settled before `resized` is
    // emitted.
    eachControl([](Q8Component& control) { control.autolocation(); });
    resized();
}

void Q8Component::setPosition(float x, float y) {
    if (x != this->x()) wantedX = std::trunc(x); // a caller may pass the current, notch-corrected x; keep wantedX then
    const Notch* notch = Notch::live();
    // Only the shown place includes the shift. A wanted x of 20 with a shift of 40 shows at 60;
    // passing 60 back keeps 20 as the wanted x, so shifts don't add up.
    Container::setPosition(wantedX + (notch ? notch->shift(*this, {wantedX, y}) : 0), y);
}

// The room left in the host, or on the stage if there is no host. It is negative if the control is
// larger.
Point Q8Component::spareRoom() const {
    const Q8Component* above = host();
    return (above ? above->size : Point{stageWidth(), stageHeight()}) - Point{width(), realHeight()};
}

void Q8Component::centre() { setX(spareRoom().x / 2); }

void Q8Component::setLocation(int code) {
    if (code < free || code > centred) return;
    location = Location(code);
    autolocation();
}

void Q8Component::autolocation() {
    // A free control has no place to work out, but its shift must be renewed when the phone is
    // turned.
    if (location == free && Notch::live()) setPosition(wantedX, y());
    // Without a parent the room isn't known yet. The top left corner doesn't depend on it, so that
    // place is set anyway.
    if (location == free || (location != topLeft && !parent())) return;
    const Point room = spareRoom();
    // In the order of the codes: clockwise from the top left corner to the middle of the left
    // edge, then the centre. The left edge rounds down where the others round half up, so a room
    // of 5 gives 2 there and 3 on the right.
    const Point places[] = {{0, 0},
                            {halfUp(room.x), 0},
                            {room.x, 0},
                            {room.x, halfUp(room.y)},
                            room,
                            {halfUp(room.x), room.y},
                            {0, room.y},
                            {0, std::trunc(room.y / 2)},
                            {halfUp(room.x), halfUp(room.y)}};
    setPosition(places[location - topLeft]);
}

void Q8Component::locationChildren() {
    autolocation();
    eachControl([](Q8Component& control) { control.locationChildren(); });
}

void Q8Component::startDrag() {
    if (dragging || !isOnScreen()) return;
    dragging = std::make_unique<Scope>();
    dragging->listen(Stage::getme().root.touched, guard([this, grip = std::optional<Point>{}](const Touch& touch) mutable {
                         // Hover counts too, so the control also follows a pointer that isn't
                         // pressed.
                         if (!parent() || (touch.phase != Touch::moved && touch.phase != Touch::hover)) return;
                         // Measured once, at the first movement, from where the pointer was before
                         // it. The control then keeps its distance from the pointer instead of
                         // jumping to it.
                         if (!grip) grip = parent()->toLocal(touch.last) - position();
                         setPosition(touch.in(*parent()) - *grip);
                         ondrag();
                     }));
}

// Skin

const Atlases& Q8Component::atlases() const {
    static const Atlases none; // still finds pictures in the base atlas
    if (source) return *source;
    const Q8Component* above = host();
    return above ? above->atlases() : none;
}

void Q8Component::setBgImage(std::string name, std::string star, bool takeItsSize) {
    Skin wanted{std::move(name), std::move(star)};
    if (wanted == look && takeItsSize == takesSkinSize) return;
    look = std::move(wanted);
    takesSkinSize = takeItsSize;
    addtexture();
}

void Q8Component::setShowBgType(int now) {
    if (std::exchange(state, now) != now) addtexture();
}

void Q8Component::setBgImageTextures(TextureRef texture) {
    // Without a skin, or with one that isn't a single picture, the texture is dropped.
    if (Image* picture = background ? background->single() : nullptr) picture->setTexture(std::move(texture));
    if (background) background->fit(size);
}

void Q8Component::addtexture() {
    // An empty name removes the skin but leaves the control's size as it was.
    if (look.name.empty()) return background.reset();
    if (!background) {
        background = std::make_unique<Background>();
        addChildAt(*background, 0);
    }
    background->show(look, state, atlases());
    background->fit(size);
    // A stretching skin adapts to the control. With a single picture that doesn't stretch, the
    // control may adapt to the picture instead.
    if (Image* picture = background->single(); picture && !look.stretches()) {
        picture->setScale(textureScale.x, textureScale.y);
        if (takesSkinSize) setSize(picture->width(), picture->height());
    }
}

// Taps

DisplayObject* Q8Component::hitOwn(Point own) {
    // A touch on the skin counts for the control itself: the skin's pictures may be replaced while the finger is down.
    if (DisplayObject* content = Container::hitOwn(own)) {
        if (!background || !content->isWithin(*background)) return content;
        // If the skin takes no touches, a hit on it is judged below like one on an empty area.
        if (skinTakesTouches) return this;
    }
    // An empty area takes touches only if it has a handler, so that full-screen panels don't block the world.
    const bool wanted = takesTaps() || touched.heard() || isWatchedAt(own);
    return wanted && Rect{0, 0, size.x, size.y}.contains(own) && (!clipRect || clipRect->contains(own)) ? this : nullptr;
}

// Only the innermost control that takes taps tracks the finger. Its ancestors get the tap as it bubbles.
bool Q8Component::isTapOwner(const Touch& touch) const {
    for (const DisplayObject* at = touch.target; at && at != this; at = at->parent())
        if (const auto* inner = dynamic_cast<const Q8Component*>(at); inner && inner->tracksTaps()) return false;
    return tracksTaps();
}

bool Q8Component::isInTouchSheet() const {
    for (const Q8Component* at = this; at; at = at->host())
        if (at->scrolls()) return true;
    return false;
}

void Q8Component::onTouch(const Touch& touch) {
    if (touch.phase == Touch::hover) useHandCursor = isEnabled && !heldSelected && isTapOwner(touch);
    if (touch.phase == Touch::began) tap.dropLostFinger(touch);
    // A control that already follows a finger goes on doing so, even when the finger is now over
    // something else.
    if (!tap.isPressed() && !isTapOwner(touch)) return;
    // Called even for a disabled or selected control, so that `tap` keeps up with the finger if
    // that changes during the touch.
    const Tap::Change change = tap.see(touch, *this, isInTouchSheet());
    if (!isEnabled || heldSelected) return;
    if (change == Tap::pressed) onPress(Press::down);
    else if (change != Tap::none || touch.phase == Touch::left) onPress(Press::up);
    else if (touch.phase == Touch::hover && !tap.isPressed()) onPress(Press::over);
    if (change != Tap::tapped || isCovered(*this, touch)) return;
    if (!isStraySecondTap(pathTo(*this), touch.now, boundsOnStage())) trigger(touch.now);
}

void Q8Component::watchTaps(const Scope& owner, std::function<void()> seen, std::optional<Rect> area) {
    // Replaces the previous watcher. `trigger` holds its own pointer during the call, so a
    // callback may set another one.
    watcher = std::make_shared<const TapWatcher>(TapWatcher{owner.lifeline(), std::move(seen), area});
}

bool Q8Component::isWatchedAt(Point own) const {
    if (!isWatched()) return false;
    const std::optional<Rect>& area = watcher->area;
    // The far edges count as inside. Without an area, the whole plane does.
    return !area || (own.x >= area->x && own.y >= area->y && own.x <= area->right() && own.y <= area->bottom());
}

void Q8Component::cancelPress() {
    tap.cancel();
    onPress(Press::up);
}

// Skips the checks of `onTouch` for a disabled or covered control, but `debounce` applies as it
// does to a finger.
void Q8Component::callclick() { trigger(centreOnStage()); }

void Q8Component::trigger(Point at) {
    const Milliseconds now = Clock::getme().now();
    // A `lastTap` of 0 means no tap so far, so the first one passes. A tap dropped here doesn't
    // renew the wait, because `lastTap` stays as it is.
    if (lifeline().expired() || (lastTap > 0ms && now - lastTap < debounce)) return;
    lastTap = now;
    Triggered event{*this, at};
    guarded("tap on control " + std::to_string(ID), [&] {
        // Watchers come first, so they see the state before `act` changes it. Stopping the event
        // doesn't affect them.
        for (Q8Component* control = this; control; control = control->host())
            if (const auto kept = control->watcher; control->isWatchedAt(control->toLocal(at))) kept->seen();
        act();
        // Handlers see the state after `act`, such as a check box already toggled. One that stops
        // the event keeps it from the hosts further out.
        for (Q8Component* control = this; control && !event.stopped; control = control->host()) control->callTapHandlers(event);
    });
}

void Q8Component::callTapHandlers(Triggered& event) {
    // Uses a local copy, because the handler may set a different one while it runs.
    if (const auto handler = replaceableTap; handler && !lifeline().expired()) (*handler)(event);
    triggered(event);
}

void Q8Component::setEnabled(bool on) {
    if (std::exchange(isEnabled, on) == on) return;
    // Ends a press in progress. Q8Button also redraws through this call, whereas Q8CheckBox does
    // so in `onEnabled`.
    onPress(Press::up);
    onEnabled();
}

// The hint badge

void Q8Component::showHintNum(int count, HintPlace place, Point offset) {
    // The badge is made at the first call and reused afterwards.
    if (!badge) {
        badge = std::make_unique<Image>();
        badge->touchable = false;
        badge->name = "hintPanel";
        Container::addChild(*badge);
    }
    // The count only picks the colour: -1 is yellow, anything else red. The number itself isn't
    // drawn.
    const std::string colour = count == -1 ? "yellow" : "red";
    const bool onHud = atlases().own.name() == "ui_control";
    badge->setTexture(atlases().find(onHud ? colour + "hint_1" : "ui_base:" + colour + "tip_1"));

    // A later place changes the picture only; the badge stays where it is and `offset` is ignored.
    if (place > TOP_CENTER) return;
    const float room = getUIWidth() - badge->width();
    const Point places[] = {{room - 4, 4}, {0, 0}, {room, 0}, {std::trunc(room / 2), 0}};
    // Places before HINT_CORNER are treated as HINT_CORNER. With a room of 90, that is {86, 4}
    // plus the offset.
    badge->setPosition(places[std::max(place, HINT_CORNER) - HINT_CORNER] + offset);
}
