// Writes pictures of dialogs that show the sample server's data. The script ./shot explains the arguments.

#include "contactSheets.h"
#include "engine/display/TestPicture.h"
#include "engine/runtime/TemporaryFolder.h"
#include "screencheck/Meeting.h"

#include <iostream>

namespace fs = std::filesystem;
using namespace screencheck;

namespace {

// `screen` takes the stage's size once, when the camera is made, and serves for all its pictures.
class Camera {
public:
    explicit Camera(TestClient& game) : game(game), screen(int(stageWidth()), int(stageHeight())) {}

    // Shows the world only for the picture, because it slows every frame.
    void shoot(const fs::path& file) {
        game.passUntil(picturesHaveArrived);
        game.stage.gamemap.setVisible(true);
        screen.save(file);
        game.stage.gamemap.setVisible(false);
    }

private:
    TestClient& game;
    const TestPicture screen;
};

Subject subjectNamed(const std::string& name) {
    std::string known;
    for (const Subject& subject : allSubjects()) {
        // A bare dialog name gives the first subject of that dialog; the full name picks a certain
        // one.
        if (subject.dialog == name || subject.name() == name) return subject;
        known += ' ' + subject.name();
    }
    throw std::runtime_error("no dialog is named " + name + "; there are:" + known);
}

void pressTabButton(Meeting& meeting, int id) {
    if (meeting.dialog())
        for (const auto& [key, control] : tappableControls(*meeting.dialog()))
            if (control->ID == id && meeting.pressTab(key)) return;
    throw std::runtime_error(formatText("no button %d shows", id));
}

// `page` is a page's name, or the ids of buttons, separated by commas.
void shootOne(const std::string& name, const fs::path& file, const std::string& page, bool wide) {
    Subject subject = subjectNamed(name);
    // "217,301" presses 217 and then 301 in the view behind it. Text that doesn't start with a
    // positive number is a page's name.
    const bool byButtons = leadingInt(page) > 0;
    // Has to be set before the meeting is made from the subject.
    if (!page.empty() && !byButtons) subject.state.wish.page = page;
    Report unheard;
    Meeting meeting{subject, unheard, wide};
    meeting.open();
    // Without this check, the picture of another page could be saved as the one asked for.
    if (!page.empty() && !byButtons && !dialogIsShown(subject.dialog, page))
        throw std::runtime_error(name + " doesn't show a page named " + page);
    if (byButtons)
        for (const std::string_view id : splitText(page, ',')) pressTabButton(meeting, leadingInt(id));
    Camera{meeting.game()}.shoot(file);
}

// NAME.STATE-217-301.png shows the view behind the tab buttons 217 and 301.
void shootEachTab(const Subject& subject, const fs::path& folder, bool wide, Report& report) {
    Meeting meeting{subject, report, wide};
    meeting.open();
    Camera camera{meeting.game()};
    meeting.eachTab([&] {
        std::string name = replaceAll(subject.name(), ":", ".");
        for (const ControlKey& tab : meeting.tabPath)
            name += '-' + tab.name.substr(tab.name.find('#') + 1) + (tab.place > 0 ? '.' + toText(tab.place + 1) : "");
        camera.shoot(folder / (name + ".png"));
    });
}

// The pictures are first made in an empty folder, so that none of an earlier run gets onto the sheets.
bool shootAll(const fs::path& folder, const std::string& onlyFeature, bool wide) {
    const TemporaryFolder fresh;
    std::vector<Job> jobs;
    for (const Subject& subject : allSubjects()) {
        if (!onlyFeature.empty() && subject.feature != onlyFeature) continue;
        // The jobs run after this loop, so each holds its own copy of the subject and of its
        // folder.
        jobs.emplace_back([=, to = fresh.path / subject.feature](Report& report) { shootEachTab(subject, to, wide, report); });
    }
    if (jobs.empty()) throw std::runtime_error("no dialog belongs to a feature named " + onlyFeature);
    // Faults don't stop the run: the pictures that were made are still copied and put on sheets,
    // and only the result turns false.
    const std::vector<Fault> faults = runApart(jobs);
    std::cerr << table(faults);

    fs::create_directories(folder);
    // A directory is listed in no certain order; the set sorts the features.
    for (const fs::path& feature : std::set<fs::path>{fs::directory_iterator{fresh.path}, {}}) {
        std::vector<fs::path> pictures{fs::directory_iterator{feature}, {}};
        // Sorted without ".png", because '-' comes before '.': by full names, A-217.png would
        // precede A.png, the view it starts from.
        std::ranges::sort(pictures, {}, [](const fs::path& picture) { return picture.stem(); });
        // Replaces files of the same name and leaves others in the folder. The sheets are made
        // from `pictures` alone, and lie beside the feature's folder.
        fs::copy(feature, folder / feature.filename(), fs::copy_options::recursive | fs::copy_options::overwrite_existing);
        for (const fs::path& sheet : writeContactSheets(pictures, folder / feature.filename()))
            std::cout << sheet.string() << '\n';
    }
    return faults.empty();
}

}

int main(int count, char** words) try {
    // SDL reads this when its video starts, so it is set before anything else; the processes of
    // the jobs inherit it.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    std::vector<std::string> arguments{words + 1, words + count};
    // Taken out first, so that `--wide` may stand anywhere and the others keep their positions.
    const bool wide = std::erase(arguments, "--wide") > 0;
    // The third argument may be left out: empty means no certain page, or with `--all` every
    // feature.
    if (arguments.size() == 2) arguments.emplace_back();
    if (arguments.size() != 3) throw std::invalid_argument("wrong arguments; run it through ./shot");
    if (arguments[0] == "--all") return shootAll(arguments[1], arguments[2], wide) ? 0 : 1;
    shootOne(arguments[0], arguments[1], arguments[2], wide);
} catch (const std::exception& error) {
    std::cerr << "shot: " << error.what() << '\n';
    return 1;
}
