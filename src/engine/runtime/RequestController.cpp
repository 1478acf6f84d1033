/*
 * Sends HTTP requests through libcurl's multi interface, a little in each frame, so no call waits
 * for the network. `requestdata` puts a Transfer in a list and starts it; `poll` then drops
 * transfers without an owner, lets curl move bytes, notes results, reports progress and answers
 * what has finished. A failure to set up a request is stored as its result as well, so it takes
 * the same way to the handler. The frame timer stops when no transfer is left.
 */
#include "engine/runtime/RequestController.h"

#include "buildSettings.h"
#include "engine/runtime/curl.h"
#include "engine/runtime/log.h"

#include <algorithm>
#include <list>

namespace {

// In bytes: 16 MiB for a reply gathered in memory, 512 MiB for one that goes through `onBytes`.
constexpr std::size_t mostGathered = 16 << 20, mostStreamed = 512 << 20;
constexpr const char* usualHeaders[] = {
    "Accept: text/html,application/xhtml+xml,application/xml;q=0.9,*/*;q=0.8",
    "Accept-Language: zh-cn,zh;q=0.5",
};

struct Transfer {
    CURLM* multi;
    std::weak_ptr<const void> owner;
    std::function<void(RequestController::Reply)> then;
    std::function<bool(std::string_view)> onBytes;
    std::function<void(float)> onProgress;
    std::string name, gathered;
    std::size_t received = 0;
    Held<curl_slist, curl_slist_free_all> headers;
    // Declared after `headers`, so it is destroyed first: the handle refers to that list until its
    // cleanup.
    Held<CURL, curl_easy_cleanup> easy{curl_easy_init()};
    std::optional<CURLcode> result;

    // Runs before the members are destroyed, so the handle leaves `multi` before it is cleaned up.
    ~Transfer() { curl_multi_remove_handle(multi, easy.get()); }

    void start(WebRequest request, const std::filesystem::path& trusted, std::chrono::seconds patience) {
        const auto set = [this](CURLoption option, auto value) {
            if (const CURLcode error = curl_easy_setopt(easy.get(), option, value)) result = error;
        };
        const auto addHeader = [this](const std::string& header) {
            // The append copies the text and returns the list's head, so ownership goes out and
            // comes back.
            headers.reset(curl_slist_append(headers.release(), header.c_str()));
        };
        name = addressForTheLog(request.url);
        onBytes = std::move(request.onBytes);
        onProgress = std::move(request.onProgress);
        // curl copies the body, because `request` ends with this call. For a GET, "name=x" makes
        // "/list?v=1" into "/list?v=1&name=x", and "/list" into "/list?name=x".
        if (request.method == WebRequest::post) set(CURLOPT_COPYPOSTFIELDS, request.params.c_str());
        else if (!request.params.empty())
            request.url += (request.url.find('?') == std::string::npos ? '?' : '&') + request.params;
        for (const char* header : usualHeaders) addHeader(header);
        addHeader("Content-Type: " + (request.contentType.empty() ? "application/x-www-form-urlencoded" : request.contentType));
        if (const CURLcode error = setUsualOptions(easy.get(), request.url, trusted, patience)) result = error;
        set(CURLOPT_HTTPHEADER, headers.get());
        if (!onBytes) set(CURLOPT_ACCEPT_ENCODING, "");
        if (onProgress) set(CURLOPT_LOW_SPEED_LIMIT, leastBytesASecond);
        else set(CURLOPT_TIMEOUT, long(patience.count()));
        set(CURLOPT_WRITEDATA, this);
        set(CURLOPT_WRITEFUNCTION, &receive);
        // If an option failed, the handle isn't added; `result` is already set, and the next
        // `poll` answers.
        if (!result && curl_multi_add_handle(multi, easy.get()) != CURLM_OK) result = CURLE_FAILED_INIT;
    }

    // curl calls this with `this` from CURLOPT_WRITEDATA. Returning less than `count` makes the
    // transfer fail, which is how the size limits and a refusing `onBytes` end it.
    static std::size_t receive(char* bytes, std::size_t, std::size_t count, void* into) {
        Transfer& transfer = *static_cast<Transfer*>(into);
        transfer.received += count;
        if (transfer.received > (transfer.onBytes ? mostStreamed : mostGathered)) return 0;
        // `poll` has removed ownerless transfers, but a callback during the same
        // `curl_multi_perform` may have ended this owner since.
        if (transfer.onBytes) return !transfer.owner.expired() && transfer.onBytes({bytes, count}) ? count : 0;
        transfer.gathered.append(bytes, count);
        return count;
    }

    void tellProgress() const {
        if (!onProgress || owner.expired()) return;
        curl_off_t whole = 0;
        // curl gives -1 for an unknown size. Unpacked bytes can outnumber the announced ones,
        // hence the cap at 1.
        curl_easy_getinfo(easy.get(), CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &whole);
        if (whole > 0) onProgress(std::min(float(received) / float(whole), 1.f));
    }

    void answer() {
        if (owner.expired()) return;
        if (result == CURLE_OK) return then(std::move(gathered));
        filelog("error", "request " + name, curl_easy_strerror(*result));
        then({});
    }
};

class DeviceRequests final : public RequestController {
public:
    using RequestController::RequestController;

    void requestdata(const Scope& owner, WebRequest request, std::function<void(Reply)> then) override {
        // The Transfer starts only once it is in the list, because curl keeps its address. List
        // nodes don't move.
        transfers.emplace_back(multi.get(), owner.lifeline(), std::move(then)).start(std::move(request), trusted, patience);
        if (!polling.running()) polling = scope.everyFrame([this] { poll(); });
    }

private:
    void poll() {
        transfers.remove_if([](const Transfer& transfer) { return transfer.owner.expired(); });
        int left = 0;
        curl_multi_perform(multi.get(), &left);
        while (const CURLMsg* done = curl_multi_info_read(multi.get(), &left))
            for (Transfer& transfer : transfers)
                if (transfer.easy.get() == done->easy_handle) transfer.result = done->data.result;
        // Before the finished ones are taken out, so each can report its last share ahead of its
        // answer.
        for (const Transfer& transfer : transfers) guarded(transfer.name, [&] { transfer.tellProgress(); });

        std::list<Transfer> over; // a separate list, because a handler may start a new request
        // `next` moves on before the node leaves the list. Splicing keeps the node's address.
        for (auto next = transfers.begin(); next != transfers.end();)
            if (const auto at = next++; at->result) over.splice(over.end(), transfers, at);
        if (transfers.empty()) polling.stop();
        for (Transfer& transfer : over) guarded(transfer.name, [&] { transfer.answer(); });
    }

    // Declared before `transfers`, so it outlives them: their destructors still use it.
    Held<CURLM, curl_multi_cleanup> multi{curl_multi_init()};
    std::list<Transfer> transfers;
    Timer polling;
    Scope scope;
};

}

WebServices::WebServices()
    : login(buildSettings::loginWebService), update(buildSettings::updateWebService), pay(buildSettings::payWebService),
      push(buildSettings::pushWebService), updateKey(buildSettings::updatePublicKey) {}

std::unique_ptr<RequestController> RequestController::open(const std::filesystem::path& trusted, std::chrono::seconds patience) {
    return std::make_unique<DeviceRequests>(trusted, patience);
}

std::string RequestController::escape(std::string_view value) {
    if (value.empty()) return {}; // curl_easy_escape would take a length of 0 as "up to the next zero byte"
    return Held<char, curl_free>{curl_easy_escape(nullptr, value.data(), int(value.size()))}.get();
}

std::string RequestController::query(Query values) {
    std::string params;
    // Only values are escaped: {"a", "1 2"}, {"b", "3"} gives "a=1%202&b=3".
    for (const auto& [key, value] : values) params += (params.empty() ? "" : "&") + std::string{key} + '=' + escape(value);
    return params;
}
