#pragma once

#include "engine/runtime/updateService.h"
#include "launcher/ProgressBar.h"
#include "launcher/Splash.h"
#include "launcher/UpdateWorker.h"
#include "launcher/nativeAnimation.h"
#include "launcher/simplealertbox.h"

// Shows the splash pictures and updates the game's files. It reads no pack, table or layout, since an update may change these. If
// the update fails, the game starts with its old files.
class Vrell_Mobile : public One<Vrell_Mobile, Lifetime::run> {
public:
    explicit Vrell_Mobile(StartParameters known = {});

    static bool hasWork(); // false: there is nothing to show, unpack or update
    void start();          // emits `startMain` when the game can start
    Signal<const StartParameters&> startMain;

    // Emitted if the package contains the file "start.hbd". The listener must start the app shop's SDK, then call `sdkStarted` or
    // `sdkFailed`.
    Signal<> sdkWanted;
    void sdkStarted();
    void sdkFailed();

private:
    void showSplash();
    void showBackground();
    void decodeResFile();
    void onUnpacked(bool done);
    void checkUpdateStatus();
    void onServerPatch(const updateService::Answer&);
    void updateProgram(const std::string& store);
    void updateFiles();
    void confirmDownload(u64 bytes);
    void showProgress(const UpdateWorker::Progress&);
    void onNoRoom(u64 bytes);
    void onUpdateComplete(const std::string& newVersion);
    void finish();
    bool runStoredModule() const;

    void stageNotice(std::string_view words);
    void ask(const std::string& question, std::function<void()> onOK); // Cancel closes the game

    bool initAtStart = false, started = false;
    Milliseconds TimeNum{300}; // the wait before the splash pictures
    float TimeAlp = 0.05f;     // how much a picture's opacity changes in a frame

    std::string version; // the files' version after the last update
    StartParameters known;
    int unanswered = 0; // requests without an answer

    AtlasHandle backgroundPicture;
    Image background;
    std::optional<Splash> splash;
    std::optional<nativeAnimation> busyBox;
    std::optional<simplealertbox> alertBox;
    std::optional<ProgressBar> progressBar;

    UpdateWorker worker;
    Timer dots;
    std::optional<Scope> check; // owns the request to the update service
    Scope scope;
};
