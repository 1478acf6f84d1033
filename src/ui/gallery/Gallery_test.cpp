#include "ui/gallery/Gallery.h"

#include "engine/component/TestScreen.h"
#include "engine/display/TestPicture.h"

#include <gmock/gmock.h>

namespace {

struct TheGallery : testing::Test, TestScreen {
    gallery::Gallery& gallery = gallery::Gallery::getme();
    TheGallery() { gallery.show(); }
    void tapOn(int id) {
        tap(gallery.get<Q8Component>(id));
        frame();
    }
};

}

TEST_F(TheGallery, LooksAsItDid) {
    TestPicture screen;
    int tab = 3;
    for (const std::string page : {"buttons", "texts", "values", "lists", "input"}) {
        tapOn(tab++);
        if (page == "input") tapOn(89);
        EXPECT_EQ(screen.differenceFrom("gallery-" + page, {83, 16, 1200, 720}), "");
    }
    tapOn(91);
    EXPECT_EQ(screen.differenceFrom("alert", {445, 234, 476, 300}), "");
    EXPECT_THAT(LayoutFaults::getme().all(), testing::IsEmpty());
}

TEST_F(TheGallery, ShowsTheWidgets) {
    TestPicture screen;
    tapOn(8);
    tap(gallery.get<Q8Panel>(402).toGlobal({1000, 40})); // near the screen's edge: the skill's tip must stay on the screen
    frame();
    EXPECT_EQ(screen.differenceFrom("gallery-widgets", {83, 16, 1283, 720}), "");
    EXPECT_THAT(LayoutFaults::getme().all(), testing::IsEmpty());
}

TEST_F(TheGallery, LendsItsLayoutToAPageOfAnotherFrame) {
    Q8Dialog frame{layout(R"({"id": 888, "type": "panel"})")};
    Page page{frame, {.layout = "gallery", .into = 888}};
    EXPECT_TRUE(frame.get<Q8Button>(20).isWithin(page.get<Q8Panel>(888)));
}
