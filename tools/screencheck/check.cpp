/*
 * Turns the subjects into jobs, runs these in copies of the process and returns the faults they
 * reported, without repeats. A job builds a `Meeting`, opens the dialog and walks through its
 * tabs, inspecting what shows before anything is tapped. Errors, missing pictures, unanswered
 * requests and unknown commands pile up meanwhile, and `reportComplaints` empties these piles into
 * the current step of the report. One client already in the town is prepared beforehand, and each
 * job takes its own copy of it.
 */
#include "screencheck/check.h"

#include "engine/display/MissedPictures.h"
#include "screencheck/doubleTaps.h"
#include "screencheck/earlyTaps.h"
#include "screencheck/inspect.h"
#include "screencheck/largeNumbers.h"
#include "screencheck/lateAnswers.h"
#include "screencheck/listOrders.h"
#include "screencheck/loss.h"
#include "screencheck/monkey.h"
#include "screencheck/refusals.h"
#include "screencheck/repeats.h"
#include "screencheck/retelling.h"
#include "server/Realm.h"

#include <regex>

namespace screencheck {

namespace {

void reportErrorLine(const std::string& line, Report& report) {
    // For example, `error layout test, control 14 wanted Q8Button, found Q8Label` becomes a fault
    // of the control `test#14` with the rest as its text.
    static const std::regex layoutFault{"^error layout (.*), control (-?\\d+) (.*)"};
    constexpr std::string_view missingText = "config a text is missing ", error = "error ";
    if (std::smatch parts; std::regex_match(line, parts, layoutFault)) report.add(parts.format("$1#$2"), "control", parts[3]);
    else if (line.starts_with(missingText)) report.add("", "text", "the string table lacks " + line.substr(missingText.size()));
    else report.add("", "error", line.starts_with(error) ? line.substr(error.size()) : line);
}

// The control whose skin has this picture, or null.
const Q8Component* wearerOf(std::string_view picture, const Q8Component& within) {
    const std::string& skin = within.skin().name;
    // A picture may be the skin's name with an index after the last underscore: `nowhere_1`
    // belongs to the skin `nowhere`.
    if (!skin.empty() && (picture == skin || picture.substr(0, picture.rfind('_')) == skin)) return &within;
    const Q8Component* found = nullptr;
    within.eachControl([&](const Q8Component& inner) {
        if (!found) found = wearerOf(picture, inner);
    });
    return found;
}

void reportComplaints(Meeting& meeting) {
    Report& report = meeting.report;
    for (const std::string& line : meeting.game().takeErrors()) reportErrorLine(line, report);
    // The exchange empties the list, so a picture is reported once, under the step in which it was
    // missed.
    for (const std::string& picture : std::exchange(MissedPictures::getme().names, {})) {
        const Q8Component* wearer = meeting.dialog() ? wearerOf(picture, *meeting.dialog()) : nullptr;
        report.add(wearer ? nameOf(wearer) : "", "picture", picture + " is missing");
    }
    // A request that begins with `Shot(` may stay without an answer block, so it is dropped
    // without a fault.
    for (const std::string& request : std::exchange(meeting.game().realm().unanswered, {}))
        if (!request.starts_with("Shot(")) report.add("", "request", request + " has no answer block");
    for (const std::string& command : meeting.takeUnknownCommands())
        report.add("", "command", "nobody knows the dialog or the code of " + excerpt(command, 50));
}

std::vector<Point> placesOfControls(const Meeting& meeting) {
    std::vector<Point> places;
    for (DisplayObject* top : meeting.shown())
        if (dynamic_cast<Q8Dialog*>(top))
            for (const Shown& shown : shownObjects(*top))
                if (&shown.object == shown.control) places.push_back(shown.object.position());
    return places;
}

// A control that is sliding would be reported as cut.
void awaitRest(Meeting& meeting) {
    // Places are compared two frames apart. If something keeps moving, the wait ends after a
    // second of waiting, so a lasting animation can't hold up the inspection.
    constexpr Milliseconds glance = 2 * TestClient::frameTime;
    for (Milliseconds waited{}; waited < 1s; waited += glance) {
        const std::vector<Point> before = placesOfControls(meeting);
        meeting.game().pass(glance);
        if (placesOfControls(meeting) == before) return;
    }
}

void inspectWhatShows(Meeting& meeting) {
    awaitRest(meeting);
    for (DisplayObject* top : meeting.shown()) {
        inspectTexts(*top, meeting.report);
        inspectPlaces(*top, meeting.report);
        // This gets no report to write to, so `reportComplaints` has to come after it.
        inspectPictures(*top);
    }
    reportComplaints(meeting);
}

void inspectEachTab(Meeting& meeting, const std::function<void()>& afterEach = {}) {
    meeting.open();
    // The walk through the tabs goes on even then, so complaints raised while opening are still
    // collected.
    if (!meeting.dialog())
        meeting.report.add("", "unseen", meeting.subject.name() + " doesn't stay on screen with its sample data");
    meeting.eachTab([&] {
        inspectWhatShows(meeting);
        for (DisplayObject* top : meeting.shown()) inspectTaps(*top, meeting.report);
        // Comes last, because it may tap and reopen the dialog, and the inspections must see the
        // view as it was first shown.
        if (afterEach) afterEach();
    });
}

void examine(Meeting& meeting, Options options) {
    // Shared by the subject's tabs, whereas the taps below are tried anew on each tab.
    std::set<std::string> repeated;
    inspectEachTab(meeting, [&] {
        // Subjects with another home get the plain inspection only.
        if (meeting.subject.home != PROG_GAME) return;
        if (options.loss) loseLine(meeting, [&] { reportComplaints(meeting); });
        if (options.loss) openWithoutLine(meeting);
        if (!options.twice && !options.second) return;
        // Both options work with these taps, so they are tried once, and not at all if neither
        // option is set.
        const std::vector<TriedTap> taps = tryTaps(meeting);
        if (options.twice) tapTwice(meeting, taps);
        if (options.twice) answerLate(meeting, taps);
        if (options.twice) repeatOrders(meeting, taps, repeated);
        if (!options.second) return;
        orderFromLists(meeting);
        tellAgain(meeting);
        loseAnswers(meeting, taps);
        tapWithoutLine(meeting, taps);
        tapBeforeAnswers(meeting);
    });
    // `open` must follow `widen`, and `inspectEachTab` begins with it. The additional checks
    // aren't repeated on the wide stage.
    meeting.widen();
    inspectEachTab(meeting);
    if (!options.monkey) return;
    // The dialog may be gone by now, hence the test. Closing it lets the taps start from a newly
    // opened dialog and not from the last tab.
    if (Q8Dialog* dialog = meeting.dialog()) dialog->Close();
    meeting.open();
    // Without `inspectTaps`, because a pop-up may cover controls.
    tapEverything(meeting, "", [&] { inspectWhatShows(meeting); });
}

// Leaves out faulty layouts, which are reported with their dialogs.
void reportWayIn(Arrival& arrival, Report& report) {
    report.step("The way into the game");
    for (const std::string& line : arrival.client.takeErrors())
        if (!line.starts_with("error layout ")) reportErrorLine(line, report);
}

// Keeps a client that is already in the town, because getting there takes long. Each job runs in a copy of this process, and so has
// a copy of the client to `take`.
class ClientInTown {
public:
    void enter(const SetUp& setUp) {
        arrival = std::make_unique<Arrival>(PROG_GAME, setUp);
        // The folder is saved after the arrival, so it matches the state in which the kept client
        // is.
        savedData.emplace();
        std::filesystem::copy(arrival->client.data.path, savedData->path, asLinks);
    }
    // A job may have changed the data folder, which the next job uses too.
    void restoreData() const {
        // Without an arrival there is no saved folder either, since `enter` makes both.
        if (!arrival) return;
        // The old files must go first, because a hard link can't be made where a file exists.
        // Removing them leaves the saved ones intact, as only the names are deleted.
        std::filesystem::remove_all(arrival->client.data.path);
        std::filesystem::copy(savedData->path, arrival->client.data.path, asLinks);
    }
    // Null if `enter` hasn't run, so a caller must be ready to make its own arrival.
    std::unique_ptr<Arrival> take() { return std::move(arrival); }

private:
    // The client replaces files and never writes into one, so a link is as good as a copy.
    static constexpr auto asLinks = std::filesystem::copy_options::recursive | std::filesystem::copy_options::create_hard_links;

    std::unique_ptr<Arrival> arrival;
    std::optional<TemporaryFolder> savedData;
};

}

std::vector<Fault> check(const std::vector<Subject>& subjects, Options options) {
    ClientInTown inTown;
    std::vector<Job> jobs;
    const auto addJob = [&](const Subject& subject, const std::function<void(Meeting&)>& work) {
        // The job keeps references to the subject and to `inTown`, so both must outlive
        // `runApart`; `work` is copied, because it may be a temporary.
        jobs.emplace_back([&subject, &inTown, work](Report& report) {
            Meeting meeting{subject, report, inTown.take()};
            work(meeting);
        });
    };
    if (!subjects.empty())
        jobs.emplace_back([&setUp = subjects.front().setUp, &inTown](Report& report) {
            // This job opens no dialog. It reports what went wrong before the first one could be
            // opened.
            std::unique_ptr<Arrival> arrival = inTown.take();
            if (!arrival) arrival = std::make_unique<Arrival>(PROG_GAME, setUp);
            reportWayIn(*arrival, report);
        });
    for (const Subject& subject : subjects) {
        addJob(subject, [options](Meeting& meeting) { examine(meeting, options); });
        // A job of its own, so that a crash or a hang here doesn't cost the results of `examine`.
        if (options.monkey) addJob(subject, mistreat);
        if (options.grown && subject.home == PROG_GAME) addJob(subject, growNumbers);
    }

    HeadStart headStart;
    // If no subject is met in the town, `headStart` stays empty and no client is prepared for the
    // jobs.
    if (const auto first = std::ranges::find(subjects, PROG_GAME, &Subject::home); first != subjects.end())
        headStart = {.make = [&inTown, first] { inTown.enter(first->setUp); }, .mend = [&inTown] { inTown.restoreData(); }};
    return withoutRepeats(runApart(jobs, options.patience, headStart));
}

}
