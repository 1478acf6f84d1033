#pragma once

#include "engine/display/AtlasHandle.h"
#include "game/login/worldRecords.h"
#include "game/map/MapDownload.h"
#include "game/path/stMapData.h"

#include <optional>

class MapPack;

// Changes the map when the server orders it: it ends the old map's lifetime, has the worker load the new
// one's files, and sets the game's progress to loading and back. Other features listen to its signals.
class MapLoader : public One<MapLoader, Lifetime::run> {
public:
    using Record = InitGameStageDecoder;
    static void listenToServer(); // once, at the start
    MapLoader();

    enum class State {
        none,
        loading,
        drawn,   // the cells are read; the first tiles are loaded behind the loading screen
        inPlace, // the loading screen has gone, and the game goes on
        failed
    };
    State state() const { return now; }
    bool boIsChangeMap() const { return now == State::loading || now == State::drawn; }
    bool anotherMapWaits() const { return waiting.has_value(); } // the server has named another map during the load

    void ChangeMap(const Record&);
    void retry(); // Repeats the fetching and unpacking that failed. The map and its creatures stay.
    void Exit();  // on the way back to the login: ends the map and any load, and drops pictures that are no longer shown

    // A change, in this order:
    Signal<> leaving;                        // the old map and all on it still exist
    Signal<const Record&> entering;          // for requests that the server must get before the main player's first message
    Signal<const Record&> entered;           // `gamemap` is the new map, which has no cells yet
    Signal<std::string_view, float> loading; // for the loading screen: its head text, and 0 to 1
    Signal<> drawn;
    Signal<> mapchangefinish; // 400 ms after `drawn`, in the game: features now apply the rules of single maps
    // Or:
    Signal<std::string_view> failed; // the text of an alert, whose button calls `retry`
    // In place of all these, when a re-login leads to the map that is already loaded. No lifetime ends: the listeners drop the creatures.
    Signal<const Record&> sameMapAgain;

    // During a load:
    Signal<const Record&> recordRenewed; // a newer record for the map being loaded; only the main player's values differ
    Signal<> waitingMapDropped;          // it will not be entered: the server has left it too, or the load was abandoned

    static constexpr Milliseconds gameAfter{200}, rulesAfter{400}; // both from `drawn`

private:
    // A callback that does nothing once a newer load has begun.
    template <class F> auto forThisLoad(F f) {
        return
            [ this, mine = loadNumber, f = std::move(f) ]<class... A>(A && ... args) mutable requires std::invocable<F&, A...> {
            if (mine == loadNumber) f(std::forward<A>(args)...);
        };
    }
    void changeDuringLoad(const Record&);
    void takeRecord(const Record&);
    void returnToSameMap(const Record&);
    void begin(const Record&);
    void startLoad();
    void checkAssetsSplit();
    void fetchArchive();
    void loadCommonPacks();
    void unpack(std::shared_ptr<MapPack>);
    void show(stMapData);
    void goOnAfterLoad();
    void turnToGame();
    void fail(bool unwritable);
    void cancel();

    State now = State::none;
    unsigned loadNumber = 0;
    Record record{};               // of the current map
    std::optional<Record> waiting; // the newest message for another map that has arrived during the load
    AtlasHandle preview;
    bool commonPacksLoaded = false;      // they stay loaded for the whole run
    std::optional<MapDownload> download; // of this map, or of the one that was being loaded when the connection was lost
    Scope scope;
};
