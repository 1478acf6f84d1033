#pragma once

#include "launcher/ProgressBar.h"
#include "launcher/Splash.h"
#include "launcher/UpdateWorker.h"
#include "launcher/nativeAnimation.h"
#include "launcher/simplealertbox.h"

// What the launcher passes to the game. If `cdn` is empty, the game ignores the other two.
struct StartParameters {
    std::string cdn;     // the content server; ends with a slash
    std::string cashurl; // the payment page
    std::string appurl;  // the application's own page
};

// The launcher: shows the splash pictures, asks the update service for a new version, and downloads new files. It reads no pack, table or layout,
// since these may change. Whatever fails, the game starts in the end: with all the old files, or with all the new ones.
class Vrell_Mobile : public One<Vrell_Mobile, Lifetime::run> {
public:
    explicit Vrell_Mobile(StartParameters known = {});

    static bool hasWork(); // false: there are no splash pictures and no update service, so the game can start at once
    void start();          // emits `startMain` at the end
    Signal<const StartParameters&> startMain;

    // A package with the file "start.hbd" wants the SDK of its app shop to run before anything is shown. The listener starts it, then
    // calls one of the two functions below.
    Signal<> sdkWanted;
    void sdkStarted();
    void sdkFailed();

private:
    void showSplash();
    void showBackground();
    void decodeResFile();
    void onUnpacked(bool done);
    void checkUpdateStatus();
    void onServerPatch(const std::string& reply);
    void updateProgram(const std::string& store);
    void updateFiles();
    void confirmDownload(u64 bytes);
    void showProgress(const UpdateWorker::Progress&);
    void onUpdateComplete(const std::string& newVersion);
    void finish();
    bool runStoredModule() const;

    void stageNotice(std::string_view words);
    void ask(const std::string& question, std::function<void()> onOK); // Cancel leaves the game

    bool initAtStart = false, started = false;
    Milliseconds TimeNum{300}; // the wait before the splash pictures
    float TimeAlp = 0.05f;     // how much a picture's opacity changes in a frame

    std::string version; // of the files, after the last update
    StartParameters known;
    int unanswered = 0; // requests to the update service without an answer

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
