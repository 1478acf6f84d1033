#pragma once

#include "engine/display/AtlasHandle.h"
#include "game/login/worldRecords.h"
#include "game/map/MapDownload.h"
#include "game/path/stMapData.h"

#include <optional>

class MapPack;

// Changes the map when the server orders it: ends `Lifetime::map` and loads the new map's files on the worker thread.
class MapLoader : public One<MapLoader, Lifetime::run> {
public:
    using Record = InitGameStageDecoder;
    static void listenToServer(); // call it once, at the start
    MapLoader();

    enum class State {
        none,
        loading,
        drawn,   // the map can be drawn, but the loading screen still covers it
        inPlace, // the player is in the game
        failed
    };
    State state() const { return now; }
    bool boIsChangeMap() const { return now == State::loading || now == State::drawn; }
    bool anotherMapWaits() const { return waiting.has_value(); } // the server has named another map during the load

    void ChangeMap(const Record&);
    void retry(); // after `failed`: loads the map's files again
    void Exit();  // for the return to the login screen: ends the map and any load

    // Emitted during a change of map, in this order:
    Signal<> leaving;                        // the old map and all on it still exist
    Signal<const Record&> entering;          // requests sent here reach the server before those sent in `entered`
    Signal<const Record&> entered;           // `gamemap` is the new map, which may have no cells yet
    Signal<std::string_view, float> loading; // for the loading screen: its text, and 0 to 1
    Signal<> drawn;
    Signal<> mapchangefinish; // features now apply the rules of particular maps
    // Or, if the load fails:
    Signal<std::string_view> failed; // the text of an alert, whose button calls `retry`
    // Emitted instead of these signals when a re-login leads to the map that is already loaded. Listeners must drop what the
    // server sends again, such as creatures.
    Signal<const Record&> sameMapAgain;

    // During a load:
    Signal<const Record&> recordRenewed; // a newer record for the map being loaded; only the main player's values differ
    Signal<> waitingMapDropped;          // the player won't enter the map that `anotherMapWaits` reported

    static constexpr Milliseconds gameAfter{200}, rulesAfter{400}; // both counted from `drawn`

private:
    // Makes a callback that does nothing after this load has been cancelled or replaced.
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
    using Result = MapDownload::Result;
    void fail(Result);
    void cancel();

    State now = State::none;
    unsigned loadNumber = 0;
    Record record{};
    std::optional<Record> waiting; // the newest record for another map, received during the load
    AtlasHandle preview;
    bool commonPacksLoaded = false;
    std::optional<MapDownload> download;
    Scope scope;
};
