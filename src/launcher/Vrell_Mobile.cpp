#include "launcher/Vrell_Mobile.h"

#include "engine/display/AssetManager.h"
#include "engine/display/Stage.h"
#include "engine/runtime/Platform.h"
#include "engine/runtime/RequestController.h"
#include "engine/runtime/SystemUtil.h"
#include "engine/runtime/deviceInfo.h"
#include "engine/runtime/log.h"
#include "engine/runtime/text.h"
#include "launcher/installation.h"

namespace {

constexpr auto unpackMarker = "temp/decodeRes.txt";
constexpr Milliseconds patience{10'000}; // how long the update service may take to answer
constexpr int mostUnanswered = 3;

std::vector<std::string> filesOfSplash() {
    std::vector<std::string> files = Files::getme().assets.list("splash");
    std::ranges::stable_sort(files, {}, [](std::string_view path) { return leadingInt(path.substr(path.rfind('/') + 1)); });
    return files;
}

std::string megabytes(u64 bytes) {
    char text[32];
    std::snprintf(text, sizeof text, "%.2f", double(bytes) / 1024 / 1024);
    return text;
}

void showInTheMiddle(DisplayObject& object, float y) {
    Stage& stage = Stage::getme();
    object.setPosition((stage.StageWidth - object.width()) / 2, y);
    stage.root.addChild(object);
}

// The archive of assets that an iOS package may contain.
std::string archiveName() { return replaceAll(deviceInfo::getAppID(), ".", "_") + "_ios.data"; }
// The content of the file `unpackMarker` once this archive is unpacked.
std::string unpackedVersion() { return deviceInfo::getAppID() + '#' + std::string{SystemUtil::applicationVersion}; }

}

Vrell_Mobile::Vrell_Mobile(StartParameters given) : known(std::move(given)) {
    const Files& files = Files::getme();
    if (const auto timing = files.assets.read("start.hbd")) {
        initAtStart = true;
        const Fields<','> values{asText(*timing)};
        TimeNum = Milliseconds{std::max(values.number(0), 0)};
        if (values.real(1) > 0) TimeAlp = float(values.real(1));
    }
    if (const auto info = updateService::stored()) {
        version = info->version;
        if (known.cdn.empty()) known = info->servers;
    }
}

bool Vrell_Mobile::hasWork() {
    const bool isPacked = SystemUtil::isIOS() && Files::getme().assets.exists(archiveName());
    return !WebServices::getme().update.empty() || isPacked || !filesOfSplash().empty();
}

void Vrell_Mobile::start() {
    scope.listen(worker.begin, [this](u64 bytes) { confirmDownload(bytes); });
    scope.listen(worker.progress, [this](const UpdateWorker::Progress& now) { showProgress(now); });
    scope.listen(worker.complete, [this](const std::string& newVersion) { onUpdateComplete(newVersion); });
    scope.listen(worker.noRoom, [this](u64 bytes) { onNoRoom(bytes); });
    scope.listen(worker.error, [this] { finish(); });
    scope.listen(worker.unZipComplete, [this](bool done) { onUnpacked(done); });
    if (initAtStart) sdkWanted();
    else sdkStarted();
}

void Vrell_Mobile::sdkFailed() {
    if (started) return; // the game handles a later failure itself
    ask("渠道初始化失败,若重试请确认,取消将退出游戏.", [this] { sdkWanted(); });
}

void Vrell_Mobile::sdkStarted() {
    if (std::exchange(started, true)) return;
    if (alertBox) alertBox->fadeout(); // it may still be asking whether to try again
    if (hasWork()) {
        scope.after(TimeNum, [this] { showSplash(); });
    } else {
        showBackground();
        finish();
    }
}

void Vrell_Mobile::showSplash() {
    splash.emplace(filesOfSplash(), TimeAlp);
    scope.listen(splash->over, [this] {
        splash.reset();
        showBackground();
        if (!SystemUtil::isIOS()) return void(scope.after(200ms, [this] { checkUpdateStatus(); }));
        stageNotice("资源校验中");
        scope.after(400ms, [this] { decodeResFile(); });
    });
}

void Vrell_Mobile::showBackground() {
    const std::string own{FileList::background};
    const std::string path = Files::getme().assets.exists(own) ? own : SystemUtil::platformAsset("textures/" + own);
    Stage& stage = Stage::getme();
    backgroundPicture = AssetManager::getme().loadNow(path);
    background.setTexture(backgroundPicture.texture());
    background.setSize(stage.StageWidth, stage.StageHeight);
    stage.root.addChildAt(background, 0);
}

void Vrell_Mobile::decodeResFile() {
    const Files& files = Files::getme();
    const auto unpacked = files.data.read(unpackMarker);
    if ((unpacked && asText(*unpacked) == unpackedVersion()) || !files.assets.exists(archiveName())) return checkUpdateStatus();
    worker.unZipFile(archiveName());
    dots =
        scope.every(600ms, [this](int count) { stageNotice("资源校验中" + std::string(std::size_t((count - 1) % 3 + 1), '.')); });
}

void Vrell_Mobile::onUnpacked(bool done) {
    dots.stop();
    stageNotice(done ? "校验成功" : "校验失败");
    if (done) Files::getme().data.write(unpackMarker, asBytes(unpackedVersion()));
    scope.after(200ms, [this] { checkUpdateStatus(); });
}

void Vrell_Mobile::checkUpdateStatus() {
    if (WebServices::getme().update.empty()) return finish();
    stageNotice("检查更新中");
    check.emplace().after(patience, [this] {
        version.clear(); // the next request contains no version
        if (++unanswered < mostUnanswered) checkUpdateStatus();
        else finish();
    });
    updateService::ask(*check, version, [this](const std::optional<updateService::Answer>& answer) {
        check.reset();
        if (answer) onServerPatch(*answer);
        else finish();
    });
}

void Vrell_Mobile::onServerPatch(const updateService::Answer& answer) {
    known.cashurl = answer.servers.cashurl;
    known.appurl = answer.servers.appurl;
    if (answer.servers.cdn.empty()) return finish();
    if (!answer.store.empty()) return updateProgram(answer.store);
    known.cdn = answer.servers.cdn;
    updateFiles();
}

void Vrell_Mobile::updateProgram(const std::string& store) {
    ask(SystemUtil::isIOS() ? "有新版本需要更新,前往App Store下载更新,若更新请确认,取消将退出游戏."
                            : "有新版本需要更新,若更新请确认,取消将退出游戏.",
        [store] { Window::getme().browse(store); });
}

void Vrell_Mobile::updateFiles() {
    const auto takesItsTime = [](float) {}; // without `onProgress`, a slow transfer of the list would time out
    RequestController::getme().requestdata(scope, {.url = known.cdn + FileList::given, .onProgress = takesItsTime},
                                           [this](RequestController::Reply list) {
                                               if (list) worker.checkfile(known.cdn, *list);
                                               else finish();
                                           });
}

void Vrell_Mobile::confirmDownload(u64 bytes) {
    busyBox.reset();
    ask("有必要的资源文件需要更新,更新的数据为" + megabytes(bytes) + "MB,若更新请确认,取消将退出游戏.", [this] {
        showInTheMiddle(progressBar.emplace(645.f, 62.f), Stage::getme().StageHeight * 4 / 5);
        worker.download();
    });
}

void Vrell_Mobile::showProgress(const UpdateWorker::Progress& now) {
    progressBar->setMaxValue(now.all);
    progressBar->setValue(now.bytes);
    progressBar->setText(formatText("(%s/%s)%sMB/%sMB", now.file, now.files, megabytes(now.bytes), megabytes(now.all)));
}

void Vrell_Mobile::onNoRoom(u64 bytes) {
    busyBox.reset();
    progressBar.reset();
    ask("存储空间不足,更新需要" + megabytes(bytes) + "MB可用空间,若暂不更新请确认,取消将退出游戏.", [this] { finish(); });
}

void Vrell_Mobile::onUpdateComplete(const std::string& newVersion) {
    updateService::store({newVersion, known});
    finish();
}

void Vrell_Mobile::finish() {
    check.reset();
    busyBox.reset();
    progressBar.reset();
    if (runStoredModule()) Window::getme().closed();
    else startMain(known);
}

// Only Android can run a newer program that an update has brought. Elsewhere the store installs it.
bool Vrell_Mobile::runStoredModule() const {
    NativeExtension* loader = SystemUtil::isAndroid() ? Platform::getme().loader() : nullptr;
    bool hasRun = false;
    if (loader)
        guarded("run the stored module", [&] {
            const auto module = installation::mainModule(Files::getme().data, WebServices::getme().updateKey);
            if (module) hasRun = loader->call("start", {module->string(), known.cdn, known.cashurl, known.appurl}).number() != 0;
        });
    return hasRun;
}

void Vrell_Mobile::stageNotice(std::string_view words) {
    if (!busyBox) busyBox.emplace();
    busyBox->setMessage(words);
}

void Vrell_Mobile::ask(const std::string& question, std::function<void()> onOK) {
    if (!alertBox) alertBox.emplace();
    showInTheMiddle(*alertBox, (Stage::getme().StageHeight - alertBox->height()) / 2);
    alertBox->alert(question, std::move(onOK), [] { Window::getme().closed(); });
    alertBox->fadein();
}
