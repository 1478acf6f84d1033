/*
 * Looks for faults in what is on the stage by measuring it: texts that are cut, shrunk or
 * overlapping, controls that can't be tapped, coordinates that nobody set, pictures that are
 * missing. Every inspection starts from the list of `shownObjects`, whose order tells what lies
 * above what. The checks of texts and taps report through `blame`, which leaves out what is meant;
 * unset places and missing pictures have no such exception. Measures are compared on the stage,
 * except where a text is held against its own field.
 */
#include "screencheck/inspect.h"

#include "engine/component/Q8Animation.h"
#include "engine/component/Q8Button.h"
#include "engine/component/Q8Edit.h"
#include "engine/component/Q8Label.h"
#include "engine/display/MissedPictures.h"
#include "screencheck/shownObjects.h"

#include <regex>

namespace screencheck {

namespace {

constexpr float slack = 3;          // points that nobody notices
constexpr float leastFontSize = 14; // in points, for a text that had to shrink

// `control` may be null for an object that belongs to no control, so `isMeant` and `nameOf` have
// to cope with that.
void blame(Report& report, const Q8Component* control, const std::string& kind, const std::string& what) {
    if (!isMeant(control, kind)) report.add(nameOf(control), kind, what);
}

// The largest distance by which `inner` sticks out on one side, zero or less if it fits. With
// `inner` from 10 to 110 and `outer` from 0 to 100, the sides give -10 and 10, so the result is 10
// if the height fits.
float overhang(Rect inner, Rect outer) {
    return std::max({outer.x - inner.x, outer.y - inner.y, inner.right() - outer.right(), inner.bottom() - outer.bottom()});
}

// Uses the size that the control was given, not its contents. A control without a size yields an
// empty rectangle, for which `inspectTaps` has a substitute.
Rect placeOf(const Q8Component& control) { return control.toTop() * Rect{0, 0, control.width(), control.height()}; }

// Texts

struct Text {
    // Refers to an element of the list of shown objects. The list must outlive the text and
    // mustn't grow meanwhile, also because `isHiddenBetween` walks from one such element to
    // another.
    const Shown& shown;
    const TextField& field;
    std::vector<Rect> runs; // around each word, on the stage
    Rect ink;               // around all words

    std::string quoted() const { return excerpt(field.shownText()); }
};

std::vector<Text> textsAmong(const std::vector<Shown>& all) {
    std::vector<Text> texts;
    for (const Shown& shown : all) {
        const auto* field = dynamic_cast<const TextField*>(&shown.object);
        if (!field) continue;
        Text text{shown, *field};
        for (const Rect run : field->inkBounds()) {
            text.runs.push_back(shown.onStage(run));
            text.ink = text.ink.around(text.runs.back());
        }
        // A text without ink is dropped here, so the later checks can rely on at least one run.
        // The order of the list is kept.
        if (!text.ink.empty()) texts.push_back(std::move(text));
    }
    return texts;
}

void checkFilled(const Text& text, Report& report) {
    // Finds "%d", "%s", "%5d" or "%.2d" that was left in a text, while "100%" passes.
    static const std::regex placeholder{
        R"(%(\.?\d)?[ds]|静态文本框)"}; // the Chinese text is what the layout editor writes into a new label
    if (std::regex_search(text.field.shownText(), placeholder))
        blame(report, text.shown.control, "unfilled", excerpt(text.field.shownText(), 40));
}

void checkSize(const Text& text, Report& report) {
    // The size that the player sees: 20 points shrunk to 0.6 are 12 and get reported. A text
    // designed with 12 points passes, because nothing shrank it.
    const float size = text.field.format().size * text.field.shrinkage();
    if (text.field.shrinkage() < 1 && size < leastFontSize)
        blame(report, text.shown.control, "small", formatText("%s is shrunk to %d points", text.quoted(), size));
}

// A text that is completely out of sight is hidden on purpose, not cut.
void checkCut(const Text& text, Report& report) {
    const float lost = overhang(text.ink, text.shown.reach);
    if (lost > slack && text.ink.meets(text.shown.reach))
        blame(report, text.shown.control, "cut", formatText("%s loses %d points", text.quoted(), lost));
}

// The nearest parent control with a stretched skin, if the text begins inside it.
const Q8Component* frameAround(const Text& text) {
    // Contents that scroll may be longer than their frame, so they have none here.
    if (text.shown.scrolls || !text.shown.control) return nullptr;
    const Q8Component* frame = text.shown.control->host();
    while (frame && !frame->skin().stretches()) frame = frame->host();
    // A text that begins outside the frame, such as a caption beside it, isn't expected to stay
    // within.
    return frame && placeOf(*frame).contains({text.ink.x, text.ink.y}) ? frame : nullptr;
}

void checkSpill(const Text& text, Report& report) {
    // A width or height of 0 sets no limit. The height counts only for several lines, since a
    // single line may be taller than its field without harm. With a width of 100, a need of 103
    // passes and 104 is reported.
    const Rect needs = text.field.textBounds(), has = text.field.bounds();
    const bool severalLines = text.runs.back().y > text.runs.front().y;
    const bool tooWide = has.width > 0 && needs.width > has.width + slack;
    const bool tooHigh = has.height > 0 && severalLines && needs.height > has.height + 2 * slack;
    if (tooWide || tooHigh) {
        blame(report, text.shown.control, "spills",
              formatText("%s needs %d x %d and has %d x %d", text.quoted(), needs.width, needs.height, has.width, has.height));
    } else if (const Q8Component* frame = frameAround(text); frame && overhang(text.ink, placeOf(*frame)) > slack) {
        blame(report, text.shown.control, "spills",
              formatText("%s runs %d points out of %s", text.quoted(), overhang(text.ink, placeOf(*frame)), nameOf(frame)));
    }
}

// True if a picture between the texts covers `place`, such as a pop-up's background.
bool isHiddenBetween(const Text& lower, const Text& upper, Rect place) {
    // Walks the list by address, so `lower` must come before `upper` in the same vector; the other
    // way round the range would be invalid.
    return std::any_of(&lower.shown, &upper.shown, [&](const Shown& between) {
        const auto* image = dynamic_cast<const Image*>(&between.object);
        const bool paints = image ? image->texture() != nullptr : dynamic_cast<const Box*>(&between.object) != nullptr;
        // A picture of the upper text's own control doesn't count as a cover, so a button's
        // caption that lies over another text is still reported.
        return paints && between.control != upper.shown.control &&
               overhang(place, between.onStage(between.object.bounds()).shared(between.visible)) <= slack;
    });
}

void checkOverlap(const Text& lower, const Text& upper, Report& report) {
    // The lower control's exception is asked here and the upper one's in `blame`, so either of
    // them can excuse the pair.
    if (!lower.ink.meets(upper.ink) || isMeant(lower.shown.control, "overlaps")) return;
    // Rows of one list are compared even where scrolling hides them now.
    const bool inOneList = lower.shown.scrolls && upper.shown.scrolls && lower.shown.visible == upper.shown.visible;
    const Rect visible = inOneList ? upper.shown.reach : lower.shown.visible.shared(upper.shown.visible);
    for (const Rect below : lower.runs) {
        for (const Rect above : upper.runs) {
            const Rect both = below.shared(above).shared(visible);
            // Boxes of words may touch a little: up to 6 points in width or 3 in height are let
            // through.
            if (both.width <= 2 * slack || both.height <= slack || isHiddenBetween(lower, upper, both)) continue;
            // Ends at the first pair of words, so two texts give one entry at most.
            return blame(report, upper.shown.control, "overlaps",
                         formatText("%s lies over %s of %s", upper.quoted(), lower.quoted(), nameOf(lower.shown.control)));
        }
    }
}

// Taps

const Q8Component* controlOf(const DisplayObject* object) {
    while (object && !dynamic_cast<const Q8Component*>(object)) object = object->parent();
    return static_cast<const Q8Component*>(object);
}

// A button counts as covered if most of its points are, a panel only if all are.
void checkCovered(DisplayObject& top, const Q8Component& control, Rect place, Report& report) {
    // Tests the middles of 5 x 5 cells, at 0.1, 0.3, 0.5, 0.7 and 0.9 of each side. A button is
    // reported from 13 of the 25 points on, another control only at 25.
    constexpr int across = 5;
    int covered = 0;
    const Q8Component* cover = nullptr;
    for (int row = 0; row < across; ++row) {
        for (int column = 0; column < across; ++column) {
            const Point share = Point{float(column) + 0.5f, float(row) + 0.5f} * (1.f / across);
            const Point at{place.x + place.width * share.x, place.y + place.height * share.y};
            const DisplayObject* hit = top.hit(top.parent()->toLocal(at));
            // A hit on the control's own parts is as good as one on itself, and a hit on a parent
            // means that nothing else lies in between.
            if (!hit || hit->isWithin(control) || control.isWithin(*hit)) continue;
            cover = controlOf(hit);
            // Points under an intended cover aren't counted, so a panel with one such point isn't
            // reported.
            if (!isMeant(cover, "covered")) ++covered;
        }
    }
    const bool isButton = dynamic_cast<const TextComponent*>(&control) != nullptr;
    if (covered == across * across || (isButton && 2 * covered > across * across))
        blame(report, &control, "covered", formatText("%s takes its taps", nameOf(cover)));
}

}

void inspectTexts(DisplayObject& top, Report& report) {
    const std::vector<Shown> all = shownObjects(top);
    const std::vector<Text> texts = textsAmong(all);
    for (const Text& text : texts) {
        // The span ends before `text` itself, so each pair is compared once, with the earlier and
        // thus lower text first.
        for (const Text& lower : std::span{texts.data(), &text}) checkOverlap(lower, text, report);
        // Stands after the overlaps, because those matter for an input field too.
        if (dynamic_cast<Q8Edit*>(text.shown.control)) continue; // its text is the player's, and scrolls
        checkFilled(text, report);
        checkSize(text, report);
        checkCut(text, report);
        checkSpill(text, report);
    }
}

void inspectTaps(DisplayObject& top, Report& report) {
    for (const Shown& shown : shownObjects(top)) {
        if (!shown.isTappable()) continue;
        const Q8Component& control = *shown.control;
        const Rect sized = placeOf(control);
        // A control without a size of its own is measured by its contents.
        const Rect place = sized.empty() ? shown.onStage(control.bounds()) : sized;
        if (!shown.reach.contains({place.x + place.width / 2, place.y + place.height / 2})) {
            blame(report, &control, "offstage",
                  formatText("at %d,%d, %d x %d: its middle is beyond the stage or a clip", place.x, place.y, place.width,
                             place.height));
        } else if (!shown.scrolls || overhang(place, shown.visible) <= 0) {
            // A control in a list that is partly scrolled out of view is left alone, as the player
            // can scroll it in. Otherwise just the visible part is probed.
            checkCovered(top, control, place.shared(shown.visible), report);
        }
    }
}

void inspectPlaces(DisplayObject& top, Report& report) {
    constexpr float unset = 7777; // the build writes it for a "?" in a layout's "rect"
    for (const Shown& shown : shownObjects(top)) {
        // A control's inner texts and pictures name the same control, and without this line its
        // unset values would be reported once for each of them. It also rules out null.
        if (&shown.object != shown.control) continue;
        const Q8Component& control = *shown.control;
        const std::pair<const char*, float> values[]{
            {"x", control.x()}, {"y", control.y()}, {"width", control.width()}, {"height", control.height()}};
        // Comparing floats for equality works here, because 7777 is stored exactly and is meant to
        // be still untouched.
        for (const auto& [name, value] : values)
            if (value == unset) report.add(nameOf(&control), "unset", formatText("the code doesn't set its %s", name));
    }
}

void inspectPictures(DisplayObject& top) {
    std::set<std::string>& missed = MissedPictures::getme().names;
    for (const Shown& shown : shownObjects(top)) {
        if (const auto* animation = dynamic_cast<const Q8Animation*>(&shown.object)) {
            // The lookup itself records a missing picture, so its result just ends the loop: after
            // the first gap the rest of the animation isn't asked for.
            for (int number = 1; number <= animation->maxCount(); ++number)
                if (!animation->atlases().find(formatText("%s_%d", animation->skin().name, number))) break;
        }
        // A control outside a dialog has no atlases, so `Atlases::find` doesn't report its missing picture.
        const auto* box = dynamic_cast<const MissingPicture*>(&shown.object);
        if (box && (!shown.control || shown.control->atlases().base.name().empty())) missed.insert(box->picture());
    }
}

}
