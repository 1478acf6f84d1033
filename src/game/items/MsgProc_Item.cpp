/*
 * Passes the server's item messages on to the item store and shows the player why a request was
 * refused. The handlers keep no state. They fetch the store for each message, because it lasts for
 * one role while the subscriptions last for the whole run. Entering a map also makes the store ask
 * for the warehouse.
 */
#include "game/items/MsgProc_Item.h"

#include "engine/component/Q8Dialog.h"
#include "engine/component/alertdialogmanager.h"
#include "engine/component/doubleTap.h"
#include "engine/config/BdfManager.h"
#include "engine/network/MsgProc.h"
#include "game/items/ItemStore.h"
#include "game/items/requests.h"
#include "game/map/MapLoader.h"
#include "game/script/notice.h"

namespace items {

namespace {

const std::string& destroyInstead() { return text("bengdingstr", 2); }
const std::string& cannotBeDiscarded() { return text("system", 34); }

void tellRefusal(int code) {
    // 0 means success and shows nothing.
    if (code != 0) notice(text("errorCode", code));
}

void onList(const BagItemListDecoder& m) { ItemStore::getme().list(m); }
void onUpdate(const BagItemUpdateDecoder& m) { ItemStore::getme().update(m.btPosition, stItem::from(m.item)); }
void onDelete(const BagItemDeleteDecoder& m) { ItemStore::getme().remove(m.btPosition, m.i64Id); }
void onCount(const stCretItemCountChanged& m) { ItemStore::getme().recount(m.btPosition, m.itemid, int(m.dwcount)); }
void onSplit(const SplitItemEnDecoder& m) { tellRefusal(m.nErrorCode); }

void onMoved(const stCretProcessingItemEndecoder& m) {
    // The request is closed after a refusal too; otherwise its target slot would stay promised and
    // never be offered again. The item itself moves only on success.
    ItemStore::getme().moveAnswered(m.i64ItemId);
    if (m.nErrorCode == 0) ItemStore::getme().move(m.i64ItemId, m.srcLocation, m.destLocation);
    tellRefusal(m.nErrorCode);
}

void onUsed(const AvatarUseItemDecoder& m) {
    // The server doesn't know the item, so the bag's entry is out of date and goes. Other refusals
    // leave it in place.
    if (m.btErrorCode == AvatarUseItemDecoder::noSuchItem) ItemStore::getme().remove(TYPE_BAG, m.i64id);
    tellRefusal(m.btErrorCode);
}

// Owns the alert boxes about items.
struct ItemQuestions : Scope, One<ItemQuestions, Lifetime::role> {};

void onDiscarded(const stCretForsakeItemEnDeCoder& m) {
    if (m.btErrorCode == stCretForsakeItemEnDeCoder::isBound) {
        // The id is captured by value: the message is gone by the time the player answers, and
        // each waiting question needs its own id.
        alertdialogmanager::confirm(ItemQuestions::getme(), destroyInstead(), [id = m.i64Id] { requestDestroy(id); });
        dropTapsUntilRest(*alertdialogmanager::getme().dialog()); // it is in the place of the question that he has just answered
    } else if (m.btErrorCode != 0) {
        // Any other refusal is only explained. Code 0 needs nothing here.
        alertdialogmanager::setAlertDialog(ItemQuestions::getme(), {.content = cannotBeDiscarded()});
    }
}

struct ItemMessages : Scope, One<ItemMessages, Lifetime::run> {
    ItemMessages() {
        // Subscribes each handler in turn; the handler's parameter tells which message it gets.
        const auto hearAll = [this](auto... handlers) { (MsgProc::getme().on(*this, handlers), ...); };
        hearAll(onList, onUpdate, onDelete, onCount, onSplit, onMoved, onUsed, onDiscarded);

        MapLoader& loader = MapLoader::getme();
        // Both signals may come many times in a login; the store sees to it that only one request
        // goes out.
        for (auto* told : {&loader.entered, &loader.sameMapAgain})
            listen(*told, [](const auto&) { ItemStore::getme().requestStoreItems(); });
    }
};

}

// Creating the object is what subscribes the handlers.
void listenToItemMessages() { ItemMessages::getme(); }

}
