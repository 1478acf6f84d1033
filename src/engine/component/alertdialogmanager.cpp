/*
 * Queues alerts and shows the front one in a modal box. setAlertDialog fills in default texts,
 * queues the request and calls advance, which builds the box. A button, the back key or the end of
 * the countdown leads to answer, which removes the request, closes the box, runs the callback and
 * advances again. While a box exists, its request is the front of the queue, so code that removes
 * the front must close the box too.
 */
#include "engine/component/alertdialogmanager.h"

#include "engine/component/Countdown.h"
#include "engine/component/Keyboard.h"
#include "engine/component/Q8Dialog.h"
#include "engine/component/doubleTap.h"
#include "engine/config/BdfManager.h"
#include "engine/runtime/Leftovers.h"
#include "engine/runtime/log.h"

namespace {

// Indices in the string table's section "system".
constexpr int okText = 8, cancelText = 9, secondsText = 25, minutesText = 26, hoursText = 27, defaultContentText = 29;

// Owns the questions whose callback captures nothing: they outlast the dialog that asked them, but
// not the role.
struct RoleScope : Scope, One<RoleScope, Lifetime::role> {};

// The layout is built in, because this box must also be able to report that files are missing.
constexpr std::string_view boxLayout = R"({"dialog": {"atlas": "ui_tishimianban", "noclosebtn": 1, "controls": [
  {"id": 1, "type": "panel", "bgimageurl": "alert_colorBg_scale9", "bgimageidx": "#25,25,50,50"},
  {"id": 2, "type": "panel", "rect": "0,0,436,260", "location": 9, "bgimageurl": "main_strengp_di", "bgimageidx": "#7,7,7,7"},
  {"id": 3, "parentid": 2, "type": "panel", "rect": "3,5,430,42", "bgimageurl": "wenzidi1", "bgimageidx": "#126,12,126,12"},
  {"id": 4, "parentid": 2, "type": "label", "rect": "47,50,342,128", "fontsize": 24, "titlecolor": "0xEADF9D"},
  {"id": 5, "parentid": 2, "type": "label", "rect": "125,7,186,39", "fontsize": 26, "titlecolor": "0xD49E3E"},
  {"id": 6, "parentid": 2, "type": "button", "rect": "224,183,170,58", "bgimageurl": "an1", "bgimageidx": "1", "fontsize": 26,
   "titlecolor": "0xFFFFCC"},
  {"id": 7, "parentid": 2, "type": "button", "rect": "42,183,170,58", "bgimageurl": "an2", "bgimageidx": "1", "fontsize": 26,
   "titlecolor": "0xFFFFCC"}
]}})";

// Leaves out the parts that are zero: 65 gives 1 minute and 5 seconds, 3600 gives 1 hour alone,
// and 0 gives an empty text.
std::string timeInWords(int seconds) {
    const std::pair<int, int> parts[] = {
        {seconds / 3600, hoursText}, {seconds / 60 % 60, minutesText}, {seconds % 60, secondsText}};
    std::string words;
    for (const auto& [count, unit] : parts)
        if (count > 0) words += std::to_string(count) + text("system", unit);
    return words;
}

}

// The members find their controls by the ids in boxLayout, so the two must change together.
class alertdialogmanager::Box final : public Q8Dialog {
    Q8Panel& backdrop = get<Q8Panel>(1);
    Q8Label& message = get<Q8Label>(4);
    Q8Label& heading = get<Q8Label>(5);
    Q8Button& first = get<Q8Button>(6);
    Q8Button& second = get<Q8Button>(7);
    Countdown left{*this};

public:
    explicit Box(const Alert& alert) : Q8Dialog(std::make_shared<const Layout>("alertdialog", boxLayout)) {
        setSize(stageWidth(), stageHeight());
        backdrop.setSize(width(), height());
        backdrop.setAlpha(alert.bottomAlpha);
        listen(touched, [](const Touch&) {}); // makes the box modal, even if the backdrop's picture is missing

        for (Q8Label* label : {&message, &heading}) {
            label->setNativeFilter(Q8Filter::nameNativeFilter);
            label->setShrink(true);
        }
        message.setWordWrap(true);
        message.setLeading(8);
        message.setText(alert.content);
        heading.setText(alert.title);

        first.setText(alert.oneBtnName);
        first.onTap([] { alertdialogmanager::getme().ok(); });
        second.setText(alert.twoBtnName);
        second.onTap([] { alertdialogmanager::getme().cancel(); });
        second.setVisible(alert.hasTwoButtons());
        if (!alert.hasTwoButtons()) first.centre();
        if (alert.time > 0) countDown(alert.time, alert.timeTip);
    }

    bool back() override {
        alertdialogmanager::getme().cancel();
        return true;
    }

private:
    Layer layer() const override { return Layer::top; } // a map's load error must show above the loading screen
    void onShow() override { Keyboard::getme().endTyping(); }

    // Call it after the heading has its text, because that text is appended to the message on each
    // write. The first write doesn't wait for the countdown's first call. At 0 the first button's
    // answer is given instead of another write.
    void countDown(int seconds, const std::string& tip) {
        const auto write = [this, tip](int now) {
            message.setText("<font color='#74e60e' size='26'>" + timeInWords(now) + " <font size='24'>" + tip +
                            "</font></font><br>" + heading.text());
        };
        write(seconds);
        left.start(seconds, [write](int now) {
            if (now > 0) write(now);
            else alertdialogmanager::getme().ok();
        });
    }
};

alertdialogmanager::alertdialogmanager() {
    // An owner can end without a call to this class, so the queue is checked on every frame.
    scope.everyFrame([this] { advance(); });
}

// Defined here because the header only declares Box, and destroying the unique_ptr needs the
// complete type.
alertdialogmanager::~alertdialogmanager() = default;

const Scope& alertdialogmanager::role() { return RoleScope::getme(); }

void alertdialogmanager::setAlertDialog(Alert alert) { setAlertDialog(getme().scope, std::move(alert)); }

void alertdialogmanager::setAlertDialog(const Scope& owner, Alert alert) {
    // The defaults come before the search for duplicates, so two messages without content count as
    // the same text.
    if (alert.content.empty()) alert.content = text("system", defaultContentText);
    if (alert.oneBtnName.empty()) alert.oneBtnName = text("system", okText);
    if (alert.title.empty()) alert.title = "温馨提示";

    // A message without callbacks is dropped if the same text is already in the queue, or if a server floods the queue.
    constexpr std::size_t flood = 20;
    alertdialogmanager& me = getme();
    // The visible alert is still in the queue and so counts as well. A request whose owner has
    // ended doesn't, because it will vanish without being read.
    const auto saysTheSame = [&](const Request& other) { return !other.owner.expired() && other.alert.content == alert.content; };
    // Messages are accepted while fewer than 20 requests wait, the visible one included. A
    // question is queued even beyond that.
    const bool isWanted = me.waiting.size() < flood && std::ranges::none_of(me.waiting, saysTheSame);
    if (!alert.oneBtnFun && !alert.twoBtnFun && !isWanted) return;
    me.waiting.push_back({owner.lifeline(), std::move(alert)});
    me.advance();
}

// The second button gets a name but no callback, so a "no" just closes the box.
void alertdialogmanager::ask(const Scope& owner, std::string question, std::function<void()> yes) {
    setAlertDialog(owner,
                   {.content = std::move(question), .oneBtnFun = std::move(yes), .twoBtnName = text("system", cancelText)});
}

Q8Dialog* alertdialogmanager::dialog() const { return box && !box->closed() ? box.get() : nullptr; }

void alertdialogmanager::cancel() {
    if (const Alert* alert = shown()) answer(alert->hasTwoButtons() ? &Alert::twoBtnFun : &Alert::oneBtnFun);
}

// Only marks the requests as ownerless; advance then removes them without running a callback.
// Erasing them here could take away the front request while its box is still open.
void alertdialogmanager::dropQuestions() {
    for (auto& [owner, alert] : waiting)
        if ((alert.oneBtnFun || alert.twoBtnFun) && !alert.outlivesMap) owner.reset();
    advance();
}

void alertdialogmanager::answer(std::function<void()> Alert::*button) {
    // A visible box guarantees that the queue has a front.
    if (!dialog()) return;
    // The request is moved out first because the callback may queue another alert, which changes
    // the queue and may open the next box at once. The advance below then finds that box and
    // leaves it alone.
    const Request answered = std::move(waiting.front());
    waiting.pop_front();
    closeBox();
    if (const auto& callback = answered.alert.*button; callback && !answered.owner.expired()) guarded("alert box", callback);
    advance();
    if (box) dropSecondTap(); // a double tap answers only one box
}

void alertdialogmanager::closeBox() {
    if (!box) return;
    // The member is null before Close runs, so anything that Close sets off finds no open box
    // here.
    const std::shared_ptr<Box> old = std::move(box);
    old->Close();
    // This may run inside a handler of the box's own button or countdown, so the box is handed
    // over instead of being destroyed here.
    Leftovers::getme().keep(old);
}

// Shows the next box, or the current one again if it was closed with all dialogs on the return to the login screen.
void alertdialogmanager::advance() {
    // Must come before the erasing: afterwards the front could be a different request, and the box
    // of an ended owner would stay open.
    if (box && (box->closed() || waiting.front().owner.expired())) closeBox();
    std::erase_if(waiting, [](const Request& request) { return request.owner.expired(); });
    if (box || waiting.empty()) return;
    box = std::make_unique<Box>(waiting.front().alert);
    box->show();
}
