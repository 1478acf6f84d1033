/*
 * Brings a dialog into a state that differs from how it opened, as a player would by scrolling,
 * selecting, ticking and typing. Selecting is the risky part: a row might also order something or
 * open a dialog, so each row is first tapped in a copy and only then here.
 */
#include "screencheck/choices.h"

#include "engine/component/Q8CheckBox.h"
#include "engine/component/Q8Edit.h"
#include "engine/component/Q8Tab.h"
#include "engine/component/Q8TouchSheet.h"
#include "screencheck/taps.h"

namespace screencheck {

namespace {

// In lists, the last control of each name that a finger can reach.
std::vector<Point> lastRows(Meeting& meeting) {
    // Later rows overwrite earlier ones of the same name, so of five rows with a button 51 the
    // fifth remains, if it is in reach.
    std::map<std::string, Point> last;
    for (const auto& [key, control] : tappableControls(*meeting.dialog()))
        if ((key.place > 0 || control->within<Q8TouchSheet>()) && !dynamic_cast<Q8TabButton*>(control) &&
            isInReach(meeting.game(), *control))
            last[key.name] = control->centreOnStage();
    std::vector<Point> places;
    for (const auto& [name, place] : last) places.push_back(place);
    return places;
}

bool isMereChoice(Meeting& meeting, Point row) {
    // The copy answers in text, `yes` if the tap ordered nothing and changed no dialogs. Any other
    // outcome gives an empty string.
    return !tellFromCopy([&] {
                const std::size_t dialogs = dialogsOnScreen().size(), controls = tappableControls(*meeting.dialog()).size();
                const std::string order = orderBy(meeting.game(), row);
                meeting.settle();
                // More controls than before are fine, but fewer mean that the tap did more than
                // select.
                const bool stays = meeting.dialog() && tappableControls(*meeting.dialog()).size() >= controls;
                return order.empty() && stays && dialogsOnScreen().size() == dialogs ? "yes"s : ""s;
            }).empty();
}

}

std::vector<Q8TouchSheet*> sheetsOf(const Meeting& meeting) {
    std::vector<Q8TouchSheet*> sheets;
    for (DisplayObject* top : meeting.shown())
        for (const Shown& shown : shownObjects(*top))
            if (auto* sheet = dynamic_cast<Q8TouchSheet*>(&shown.object)) sheets.push_back(sheet);
    return sheets;
}

bool scrollToTheEnds(Meeting& meeting) {
    bool scrolls = false;
    for (Q8TouchSheet* sheet : sheetsOf(meeting)) {
        const Point before = sheet->offset();
        sheet->ScrollToEnd();
        scrolls |= sheet->offset() != before;
    }
    meeting.settle();
    return scrolls;
}

void choose(Meeting& meeting) {
    scrollToTheEnds(meeting);
    for (const Point row : lastRows(meeting))
        if (isMereChoice(meeting, row)) meeting.game().tap(row);
    // The controls are listed anew, because the taps above may have changed them.
    for (const auto& [key, control] : tappableControls(*meeting.dialog())) {
        if (dynamic_cast<Q8CheckBox*>(control)) control->callclick();
        if (auto* edit = dynamic_cast<Q8Edit*>(control)) {
            edit->makeFocus();
            meeting.game().window.textTyped("7"); // valid as a name and as a number
            edit->loseFocus();
        }
    }
    meeting.settle();
}

}
