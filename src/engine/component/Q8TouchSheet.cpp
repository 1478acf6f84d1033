#include "engine/component/Q8TouchSheet.h"

#include "engine/component/Rows.h"
#include "engine/display/Stage.h"
#include "engine/runtime/Clock.h"

#include <ranges>

namespace {

// Only a Row is culled. Other controls may draw far beyond their size, such as a panel that holds rows.
bool isRowOutOfSight(const DisplayObject& child, const Painter& painter, const Matrix& toWindow) {
    constexpr float overhang = 200;
    return dynamic_cast<const Row*>(&child) &&
           !painter.sees(toWindow * child.matrix(),
                         {-overhang, -overhang, child.width() + 2 * overhang, child.height() + 2 * overhang});
}

}

Q8TouchSheet::Q8TouchSheet() {
    clipRect = bounds();
    Container::addChild(contents);
}

void Q8TouchSheet::read(const LayoutItem& keys) {
    Q8Panel::read(keys);
    style = styleIn(keys);
    upBtn = readShiftButton(keys, "upbtn", 0);
    downBtn = readShiftButton(keys, "downbtn", 1);
    showShiftButtons();
}

Q8TouchSheet::Style Q8TouchSheet::styleIn(const LayoutItem& keys) const {
    return Style(std::clamp<int>(keys.integer("touchstyle"), TOUCH_STYLE_FREE, TOUCH_STYLE_VERTICAL));
}

void Q8TouchSheet::setStyle(Style to) {
    style = to;
    onContentChanged();
}

void Q8TouchSheet::onResized() {
    clipRect = bounds();
    onContentChanged();
}

// The content

void Q8TouchSheet::Contents::draw(Painter& painter, const Inherited& mine) const {
    // Glyphs are drawn on whole pixels. The content snaps to them too, or pictures would jitter against the text.
    Inherited snapped = mine;
    snapped.matrix.tx = std::round(mine.matrix.tx);
    snapped.matrix.ty = std::round(mine.matrix.ty);
    for (const DisplayObject* child : sheet.inView())
        if (!isRowOutOfSight(*child, painter, snapped.matrix)) child->paint(painter, snapped);
}

DisplayObject* Q8TouchSheet::Contents::hitOwn(Point own) {
    const auto shown = sheet.inView();
    for (DisplayObject* child : std::views::reverse(shown))
        if (DisplayObject* found = child->hit(own)) return found;
    return this; // a drag may begin anywhere
}

Point Q8TouchSheet::extent() {
    const Rect all = contents.bounds();
    return {all.right(), all.bottom()};
}

void Q8TouchSheet::onContentChanged() {
    if (pendingRefresh.running() || lifeline().expired()) return;
    pendingRefresh = everyFrame([this] {
        pendingRefresh.stop(); // stop first: a listener of the refresh may change the content again
        refresh();
    });
}

void Q8TouchSheet::refresh() {
    if (motion.running()) showShiftButtons();
    else scrollTo(offset()); // clamps the offset, in case the content has shrunk
}

// The offset

Q8TouchSheet::Rooms Q8TouchSheet::rooms() {
    const Point spare = Point{width(), height()} - extent();
    // Content smaller than the view may rest anywhere horizontally, but only at the top vertically.
    return {{std::min(spare.x, 0.f), std::max(spare.x, 0.f), crosses}, {std::min(spare.y, 0.f), 0, crosses}};
}

Point Q8TouchSheet::alongStyle(Point way) const {
    return {style == TOUCH_STYLE_VERTICAL ? 0 : way.x, style == TOUCH_STYLE_HORIZONTAL ? 0 : way.y};
}

void Q8TouchSheet::moveContents(Point to) {
    contents.setPosition(alongStyle(to));
    showShiftButtons();
}

void Q8TouchSheet::scrollTo(Point to) {
    stopGliding();
    const Rooms room = rooms();
    moveContents({room.x.inside(to.x), room.y.inside(to.y)});
}

void Q8TouchSheet::ScrollToEnd() {
    const Rooms room = rooms();
    scrollTo(style == TOUCH_STYLE_HORIZONTAL ? Point{room.x.least, 0} : Point{offset().x, room.y.least});
}

void Q8TouchSheet::bringIntoView(const Q8Component& control) {
    auto* sheet = control.within<Q8TouchSheet>();
    if (!sheet) return;
    const Point start = sheet->contents.toLocal(control.toGlobal({}));
    const Point end = sheet->contents.toLocal(control.toGlobal({control.width(), control.height()}));
    const auto nearest = [](float now, float from, float to, float room) { return std::max(std::min(now, room - to), -from); };
    sheet->scrollTo({nearest(sheet->offset().x, start.x, end.x, sheet->width()),
                     nearest(sheet->offset().y, start.y, end.y, sheet->height())});
}

// Touch and wheel

DisplayObject* Q8TouchSheet::hitOwn(Point own) {
    if (!bounds().contains(own)) return nullptr;
    return glides() ? this : Container::hitOwn(own); // a touch on gliding content only stops it
}

void Q8TouchSheet::onTouch(const Touch& touch) {
    // Another finger or the palm may rest on the sheet. The first that moves scrolls.
    const bool movesFirst =
        touch.phase == Touch::moved && touch.id != finger && !(finger && dragged) && touch.movedBeyond(Tap::slack);
    if ((touch.phase == Touch::began && !finger) || movesFirst) hold(touch);
    if (!caught) Q8Panel::onTouch(touch);
    if (touch.id != finger) return;
    if (touch.phase == Touch::moved || touch.phase == Touch::ended) follow(touch);
    if (touch.phase == Touch::ended || touch.phase == Touch::cancelled)
        letGo(touch.phase == Touch::ended && dragged && movable ? fingerSpeed(touch.in(*this)) : Point{});
}

void Q8TouchSheet::hold(const Touch& touch) {
    finger = touch.id;
    caught = glides();
    dragged = false;
    stopGliding();
    startMotion();
    samples.fill({Clock::getme().now(), touch.in(*this)});
}

void Q8TouchSheet::follow(const Touch& touch) {
    dragged |= touch.movedBeyond(Tap::slack);
    const auto isSecond = [&](const Touch& other) {
        return other.id != touch.id && other.movedBeyond(Tap::slack) && other.isTouchingQ8component(*this);
    };
    if (!movable || std::ranges::any_of(Touches::getme().running(), isSecond)) return samples.fill({lastFrame, touch.in(*this)});

    const Point way = touch.in(*this) - toLocal(touch.last);
    if (style == TOUCH_STYLE_FREE) return moveContents(offset() + way);
    const Rooms room = rooms();
    moveContents({room.x.pulled(offset().x, way.x), room.y.pulled(offset().y, way.y)});
}

Point Q8TouchSheet::fingerSpeed(Point now) const {
    const Sample& oldest = samples.front();
    // All touches of a frame are reported at its end, so a flick within it seems to take no time.
    const Milliseconds begin = std::min(oldest.time, Stage::getme().nThisFrameTimeBeginAt);
    const Milliseconds time = std::max(Clock::getme().now() - begin, 20ms);
    return alongStyle(now - oldest.finger) * (1 / float(time.count()));
}

void Q8TouchSheet::letGo(Point speed) {
    finger.reset();
    across.letGo(speed.x);
    down.letGo(speed.y);
}

bool Q8TouchSheet::onWheel(Point notches) {
    constexpr float notch = 80;                                  // points
    if (style == TOUCH_STYLE_HORIZONTAL) notches.x += notches.y; // most mice have only a vertical wheel
    const Rooms room = rooms();
    const Point way = alongStyle({room.x.least < 0 ? notches.x : 0, room.y.least < 0 ? notches.y : 0}) * -notch;
    if (!movable || finger || way == Point{}) return false;
    dragged = false;
    if (way.x != 0) across.glideOn(offset().x, room.x, way.x);
    if (way.y != 0) down.glideOn(offset().y, room.y, way.y);
    startMotion();
    return true;
}

void Q8TouchSheet::onLeftScreen() {
    if (!motion.running()) return;
    motion.stop();
    finger.reset();
    scrollTo(offset());
}

// Per-frame motion, from a touch or a wheel turn until the content rests

void Q8TouchSheet::startMotion() {
    if (motion.running()) return;
    lastFrame = Clock::getme().now();
    motion = everyFrame([this] { eachMovingFrame(); });
}

void Q8TouchSheet::stopGliding() {
    across.stop();
    down.stop();
}

void Q8TouchSheet::eachMovingFrame() {
    const Milliseconds now = Clock::getme().now(), elapsed = now - std::exchange(lastFrame, now);
    if (finger) sampleFinger();
    else coast(float(elapsed.count()));
}

void Q8TouchSheet::sampleFinger() {
    const std::vector<Touch>& running = Touches::getme().running();
    const auto touch = std::ranges::find(running, *finger, &Touch::id);
    if (touch == running.end()) return letGo({}); // the touched row was removed, so no `ended` will reach the sheet
    std::shift_left(samples.begin(), samples.end(), 1);
    samples.back() = {lastFrame, touch->in(*this)};
}

void Q8TouchSheet::coast(float elapsed) {
    const Rooms room = rooms();
    const ScrollAxis::Step x = across.step(offset().x, room.x, elapsed), y = down.step(offset().y, room.y, elapsed);
    moveContents({x.offset, y.offset});
    if (across.rests() && down.rests()) motion.stop();
    if (!dragged) return; // a finger moves slightly during a tap too, and that must not turn a page
    for (const ScrollAxis::Edge edge : {x.arrived, y.arrived}) {
        if (edge == ScrollAxis::Edge::start) moveBegin();
        if (edge == ScrollAxis::Edge::end) moveEnd();
    }
}

// Shift buttons

// `side`: 0 at the start, 1 at the end.
std::unique_ptr<Q8Button> Q8TouchSheet::readShiftButton(const LayoutItem& keys, const std::string& which, float side) {
    const std::string image = keys.text(which + "image"), index = keys.text(which + "idx");
    if (image.empty() || index.empty()) return nullptr;
    auto button = std::make_unique<Q8Button>();
    Container::addChild(*button);
    button->setBgImage(image, index);

    const Point room{width() - button->width(), height() - button->height()};
    const Point place = style == TOUCH_STYLE_VERTICAL ? Point{std::floor(room.x / 2), room.y * side}
                                                      : Point{room.x * side, std::floor(room.y / 2)};
    button->setPosition(keys.real(which + "posx", place.x), keys.real(which + "posy", place.y));

    const float given = keys.real("shiftoffset"), shift = (given != 0 ? given : 50) * (1 - 2 * side);
    if (style != TOUCH_STYLE_FREE) button->onTap([this, shift] { scrollTo(offset() + Point{shift, shift}); });
    return button;
}

void Q8TouchSheet::showShiftButtons() {
    if (style == TOUCH_STYLE_FREE || (!upBtn && !downBtn)) return;
    const Point before = alongStyle(offset()), beyond = alongStyle(offset() + extent() - Point{width(), height()});
    if (upBtn) upBtn->setVisible(before.x + before.y < 0);
    if (downBtn) downBtn->setVisible(beyond.x + beyond.y > 0.5f);
}
