/*
 * Drives an edit box through a simulated window: touches, keys, typed text and input-method
 * compositions go in, and the checks read the box's text, its caption, the focus and the signals
 * heard. Each test starts from a shown dialog whose first box has been tapped, so that box has the
 * focus and `heard` already holds "in". Masking, writing down a composition and the `change`
 * signal wait for the typing to end, so several tests end it on purpose before they check.
 */
#include "engine/component/Keyboard.h"
#include "engine/component/MaskedWords.h"
#include "engine/component/Q8Edit.h"
#include "engine/component/TestScreen.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

struct Edits : testing::Test, TestScreen {
    Q8Dialog dialog{layout(R"({"id": 1, "type": "edit", "rect": "100,100,200,40", "fontsize": 20},
                              {"id": 2, "type": "edit", "rect": "100,200,200,40", "fontsize": 20})")};
    // A reference into `dialog`, so it must be declared after it.
    Q8Edit& edit = dialog.get<Q8Edit>(1);
    Keyboard& keyboard = Keyboard::getme();
    std::vector<std::string> heard;

    Edits() {
        dialog.show();
        // The listeners are connected before the tap, as the tests that compare `heard` count the
        // "in" it causes.
        for (const auto& [signal, name] :
             {std::pair{&edit.focusin, "in"}, {&edit.change, "change"}, {&edit.focusout, "out"}, {&edit.entered, "entered"}})
            dialog.listen(*signal, [this, name] { heard.push_back(name); });
        tap(edit);
    }
    // All keys go down before the first comes up, so a modifier listed first is still held when
    // the last key is pressed.
    void keys(std::initializer_list<Key> together) {
        for (const Key key : together) window.press(key);
        for (const Key key : together) window.release(key);
    }
    // The place of the caret before character `place`, moved 1 right and 5 down so that a touch
    // lands within the line and not on its edge.
    Point onStage(std::size_t place) const { return edit.caption().toGlobal(edit.caption().caret(place)) + Point{1, 5}; }
};

}

TEST_F(Edits, TabGoesOnToTheNextBoxThatShows) {
    Q8Edit& next = dialog.get<Q8Edit>(2);
    next.setText("old");
    keys({Key::tab});
    EXPECT_TRUE(next.hasFocus());
    // Arriving by Tab has selected "old", so the typed text replaces it instead of joining it.
    window.textTyped("new");
    EXPECT_EQ(next.text(), "new");
    keys({Key::tab});
    EXPECT_TRUE(edit.hasFocus());
    next.hide();
    // The hidden box is passed over, and the search comes round to the box where it began.
    keys({Key::tab});
    EXPECT_TRUE(edit.hasFocus());
}

TEST_F(Edits, ShiftAndTabGoBack) {
    Q8Dialog three{
        layout(R"({"id": 1, "type": "edit", "rect": "100,300,200,40"}, {"id": 2, "type": "edit", "rect": "400,300,200,40"},
                             {"id": 3, "type": "edit", "rect": "100,400,200,40"})")};
    three.show();
    tap(three.get<Q8Edit>(2));
    // Back from box 2 comes 1, then the step wraps round to the last box, 3, and then 2 again.
    for (const int box : {1, 3, 2}) {
        keys({Key::shift, Key::tab});
        EXPECT_TRUE(three.get<Q8Edit>(box).hasFocus()) << box;
    }
}

TEST_F(Edits, ADoubleClickSelectsTheWord) {
    // Each case has the text, the character tapped, whether it is a password, and the text after
    // typing "20" over the selection. A tap at the end of a word takes that word, and accented
    // letters and digits belong to it. Between Chinese characters, or between a comma and a space,
    // nothing is selected and "20" is only inserted. A password is selected whole, since word
    // borders would give away its spaces.
    const std::tuple<const char*, std::size_t, bool, const char*> cases[] = {{"1", 0, false, "20"},
                                                                             {"one two three", 5, false, "one 20 three"},
                                                                             {"one two", 7, false, "one 20"},
                                                                             {"今晚八点打首领", 4, false, "今晚八点20打首领"},
                                                                             {"速来Café3线", 4, false, "速来20线"},
                                                                             {"да, (нет)", 6, false, "да, (20)"},
                                                                             {"one, two", 4, false, "one,20 two"},
                                                                             {"my secret", 0, true, "20"}};
    for (const auto& [before, place, secret, after] : cases) {
        edit.loseFocus();
        edit.setPassword(secret);
        edit.setText(before);
        // Keeps the next tap from pairing with the last press of the previous case.
        pass(1s);
        tap(onStage(place));
        pass(200ms);
        drag(onStage(place), {3, 1}, 2); // a finger always moves a little
        window.textTyped("20");
        EXPECT_EQ(edit.text(), after);
    }
    edit.setText("one two");
    pass(1s);
    tap(onStage(1));
    // No time passes between the taps, so only their distance tells them from a double-click. The
    // second one puts the caret at 6, between "w" and "o".
    tap(onStage(6));
    window.textTyped("!");
    EXPECT_EQ(edit.text(), "one tw!o") << "that was no double-click";
}

TEST_F(Edits, TakeWhatIsAllowedAndFits) {
    // Each case has the allowed set, the limit, the typed text and what is kept. The limit counts
    // characters, not bytes, 0 means no limit, and refused characters don't use it up: "1a2-345"
    // still gives four digits. `^` turns to exclusion and a backslash makes the hyphen literal. A
    // run of line breaks or tabs becomes one space, or nothing at either end, and that space must
    // be allowed too: with "0-9", "1\n2" gives "12".
    const std::tuple<const char*, std::size_t, const char*, const char*> cases[] = {{"0-9", 4, "1a2-345", "1234"},
                                                                                    {"", 3, "一二三四", "一二三"},
                                                                                    {"^0-9", 0, "a1中", "a中"},
                                                                                    {"a-z^q", 0, "pqrA", "pr"},
                                                                                    {"0\\-9", 0, "05-9", "0-9"},
                                                                                    {"", 0, "<b>\r\n&", "<b> &"},
                                                                                    {"", 0, "\n一\n\n二\t三\n", "一 二 三"},
                                                                                    {"0-9", 0, "1\n2", "12"},
                                                                                    {"", 0, "好😀的", "好的"}};
    for (const auto& [allowed, most, typed, kept] : cases) {
        edit.setText("");
        edit.setRestrict(allowed);
        edit.setMaxChar(most);
        window.textTyped(typed);
        EXPECT_EQ(edit.text(), kept);
    }
}

TEST_F(Edits, SelectCutAndPaste) {
    window.textTyped("one 两个 three");
    // The caret goes to the start of "three", then "两个 " is selected and cut, which leaves "one
    // three". Pasting it at the front gives "两个 one three" with the caret before "one", so Delete
    // takes the "o" and Backspace the space.
    keys({Key::ctrl, Key::left});
    keys({Key::ctrl, Key::shift, Key::left});
    keys({Key::ctrl, Key::x});
    keys({Key::home});
    keys({Key::ctrl, Key::v});
    keys({Key::del});
    keys({Key::backspace});
    EXPECT_EQ(edit.text(), "两个ne three");

    // Characters 1 to 4 are "个ne", which the "!" replaces.
    drag(onStage(1), onStage(4) - onStage(1));
    window.textTyped("!");
    EXPECT_EQ(edit.text(), "两! three");
}

TEST_F(Edits, APasswordIsNeitherShownNorCopied) {
    edit.setPassword(true);
    window.textTyped("a b");
    // With everything selected, a copy that worked would show in `window.copied`, and a cut would
    // also empty the box.
    keys({Key::ctrl, Key::a});
    keys({Key::ctrl, Key::c});
    keys({Key::ctrl, Key::x});
    EXPECT_EQ(window.copied, "");
    EXPECT_EQ(edit.caption().text(), "•••");
    EXPECT_EQ(edit.text(), "a b");
}

TEST_F(Edits, ACompositionIsShownAndHasTheKeys) {
    window.textTyped("[]");
    keys({Key::left});
    window.textComposed("ni", 2);
    // During a composition, Backspace and Enter belong to the input method. Otherwise the first
    // would delete "[" and the second would end the typing.
    keys({Key::backspace});
    keys({Key::enter});
    EXPECT_EQ(edit.caption().text(), "[ni]");
    EXPECT_EQ(edit.text(), "[]");
    window.textTyped("你");
    EXPECT_EQ(edit.caption().text(), "[你]");

    window.textComposed("好", 1);
    tap(Point{900, 600});
    EXPECT_EQ(edit.text(), "[你好]") << "what is underlined counts as written when the focus ends";

    edit.setText("");
    tap(edit);
    window.textComposed("p la ye r", 9);
    tap(Point{900, 600});
    EXPECT_EQ(edit.text(), "player") << "the input method has separated the syllables";
}

TEST_F(Edits, ALongTextKeepsItsCaretInSight) {
    window.textTyped(std::string(60, 'w'));
    // The box reaches from 100 to 300, and sixty wide letters overflow it, so it scrolls until the
    // last caret is just inside the right edge. Home scrolls back to 100, to which `onStage` adds
    // 1.
    EXPECT_NEAR(onStage(60).x, 299, 2);
    keys({Key::home});
    EXPECT_NEAR(onStage(0).x, 101, 1);
}

TEST_F(Edits, TheFocusEnds) {
    const std::function<void()> ways[] = {[&] {
                                              tap(Point{900, 600});
                                          },
                                          [&] { keys({Key::escape}); }, [&] { dialog.hide(); }, [&] { edit.setEditable(false); }};
    // Disabling must come last, because no round enables the box again. `heard` is emptied in each
    // round, and each leaves one more "x", which adds up to the "xxxx" below.
    for (const auto& leave : ways) {
        dialog.show();
        tap(edit);
        frame();
        EXPECT_EQ(window.typing, (TestWindow::Area{100, 100, 200, 40}));
        window.textTyped("x");
        leave();
        EXPECT_THAT(std::exchange(heard, {}), ElementsAre("in", "change", "out"));
        EXPECT_FALSE(window.typing || keyboard.typing());
    }
    edit.setEditable(true);
    tap(edit);
    // The second box takes the focus and the "y", so the first one's text is unchanged and its
    // `change` is not emitted.
    tap(dialog.get<Q8Edit>(2));
    window.textTyped("y");
    EXPECT_THAT(heard, ElementsAre("in", "out"));
    EXPECT_EQ(edit.text(), "xxxx");

    // The second box still has the focus, so the keyboard ends up idle only if the temporary box
    // takes the focus and gives it up when it is destroyed at the end of this statement.
    std::make_unique<Q8Edit>()->makeFocus();
    EXPECT_FALSE(keyboard.typing()) << "it went with its box";
}

TEST_F(Edits, ATapBringsBackTheKeyboardThatAPhoneHasPutAway) {
    tap(edit);
    frame();
    // Stands for the phone closing its keyboard while the box keeps the focus, so the next tap has
    // to ask for it again without a change of focus.
    window.typing.reset();
    tap(edit);
    frame();
    EXPECT_TRUE(window.typing);
}

TEST_F(Edits, NobodyTypesUnderAnAlertBox) {
    alertdialogmanager::setAlertDialog({.content = "connection lost"});
    window.textTyped("x");
    EXPECT_EQ(edit.text(), "");
}

TEST_F(Edits, TheGameHearsOnlyItsOwnKeys) {
    dialog.listen(keyboard.keyUp, [&](Key) { heard.push_back("game up"); });
    dialog.listen(keyboard.keyDown, [&](Key) {
        heard.push_back("game down");
        edit.makeFocus();
    });
    // The focused box keeps both the press and the release of W from the game. Enter then ends the
    // typing, but its repeat and its release still belong to the box that got the press, so the
    // game hears neither.
    keys({Key::w});
    window.press(Key::enter);
    keys({Key::enter}); // a held key repeats
    EXPECT_THAT(std::exchange(heard, {}), ElementsAre("in", "out", "entered"));
    // Now the game gets the press, and its listener focuses the box. The repeat must not end that
    // new typing, and the release goes to the game, which had the press.
    window.press(Key::enter);
    keys({Key::enter});
    EXPECT_THAT(heard, ElementsAre("game down", "in", "game up"));
}

TEST_F(Edits, MaskedWordsGoWhenTheTypingEnds) {
    MaskedWords::getme().setFilterText({"old"});
    // This list replaces the first, so "old" stays. The broken pattern "(" and the empty one must
    // not spoil the third, whose empty last alternative must not add stars between characters.
    // Matching ignores case, and each match becomes a single star, however long it is.
    MaskedWords::getme().setFilterText({"(", "", "[外内]挂|gm|"});
    edit.setFilter(true);
    window.textTyped("old GM 外挂 gm 多挂");
    edit.loseFocus();
    EXPECT_EQ(edit.text(), "old * * * 多挂");
}
