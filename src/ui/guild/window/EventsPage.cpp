#include "ui/guild/window/EventsPage.h"

#include "engine/component/Q8TouchSheet.h"
#include "game/guild/OwnGuild.h"
#include "game/guild/eventLog.h"

namespace guild {

namespace {
constexpr int eventCategories = 2, firstCategoryButton = 468;
}

EventsPage::EventsPage(Q8Dialog& frame) : Page(frame, {.name = "events"}) {
    constexpr float lineSpacing = 4;
    log.setWordWrap(true);
    log.setLeading(lineSpacing);
    for (int category = 0; category < eventCategories; ++category)
        get<Q8Button>(firstCategoryButton + category).onTap([this, category] { askFor(category); });
    listen(OwnGuild::getme().eventsListed, [this](std::span<const stGuildEvent> events) { setGuildEventMsg(events); });
}

void EventsPage::askFor(int category) {
    for (int each = 0; each < eventCategories; ++each) get<Q8Button>(firstCategoryButton + each).setSelected(each == category);
    if (Q8TouchSheet* sheet = log.within<Q8TouchSheet>()) sheet->freshLocal();
    asked.asked();
    OwnGuild::askForEvents(*this, category);
}

void EventsPage::setGuildEventMsg(std::span<const stGuildEvent> events) {
    constexpr std::size_t eventsThatFit = 20;
    constexpr float lineHeight = 30;
    if (!asked.answered()) return;
    log.setHtmlText(eventLogText(events));
    const float height = events.size() > eventsThatFit ? lineHeight * float(events.size()) : log.getUIHeight();
    log.setHeight(std::max(height, log.gettextBounds().height)); // a long event may take two lines
}

}
