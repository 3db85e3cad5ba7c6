/*
 * Downloads over HTTP in the background, with one thread for each download. StartDownload() hands
 * a shared Download to a new thread, where Fetch() runs the whole transfer through libcurl and
 * collects the content in memory. The caller polls isDone, which is set last, and reads the error
 * or the bytes only after that. Transfers owns the threads and cancels them when the program ends.
 */
#include "engine/resources/Download.h"

#include <curl/curl.h>

#include <functional>
#include <mutex>
#include <thread>

namespace engine {
namespace {

struct Target {
    std::string& bytes;
    size_t limit;
};

size_t Take(char* data, size_t, size_t count, void* to) {
    auto& [bytes, limit] = *static_cast<Target*>(to);
    // The content never grows past the limit, so the subtraction can't wrap around. With 900 of
    // 1000 bytes filled, a block of 200 is refused. libcurl treats a returned count that differs
    // from the given one as an error.
    if (count > limit - bytes.size()) return 0;  // ends the transfer
    bytes.append(data, count);
    return count;
}

// "name=value&name=value", as browsers write it.
std::string Encode(CURL* curl, const WebForm& form) {
    std::string text;
    for (const auto& field : form) {
        for (const std::string* part : {&field.first, &field.second}) {
            const std::unique_ptr<char, void (*)(void*)> escaped(
                curl_easy_escape(curl, part->data(), static_cast<int>(part->size())), curl_free);
            if (escaped) text += escaped.get();
            // Each part is followed by its separator, and comparing the pointers tells names from
            // values. The last '&' is removed after the loop: a = 1 and b = "x y" give
            // "a=1&b=x%20y".
            text += part == &field.first ? '=' : '&';
        }
    }
    if (!text.empty()) text.pop_back();
    return text;
}

using Parts = std::unique_ptr<curl_mime, void (*)(curl_mime*)>;

Parts MakeParts(CURL* curl, const WebForm& form) {
    Parts parts(curl_mime_init(curl), curl_mime_free);
    for (const auto& [name, value] : form) {
        curl_mimepart* const part = curl_mime_addpart(parts.get());
        curl_mime_name(part, name.c_str());
        // The explicit size lets a value contain zero bytes, as binary files do.
        curl_mime_data(part, value.data(), value.size());
    }
    return parts;
}

// The running downloads. At the end of the program they are cancelled, and their threads joined. The
// constructor initialises libcurl, so that OpenSSL is cleaned up later than this object.
class Transfers {
public:
    static Transfers& Get() {
        static Transfers transfers;
        return transfers;
    }
    ~Transfers() {
        // Must be set before the joins. The threads see it through IsToEnd() and give up,
        // otherwise the program would wait for their transfers to finish.
        isEnding = true;
        for (auto& [download, thread] : running) thread.join();
    }

    void Start(std::shared_ptr<const Download> download, std::function<void()> run) {
        const std::lock_guard lock(mutex);
        // Finished threads are collected here, at the next start, or else in the destructor.
        // isDone is the last thing a thread sets, so this join hardly waits.
        std::erase_if(running, [](auto& transfer) {
            if (!transfer.first->isDone) return false;
            transfer.second.join();
            return true;
        });
        running.emplace_back(std::move(download), std::move(run));
    }

    const bool isReady = curl_global_init(CURL_GLOBAL_DEFAULT) == CURLE_OK;
    std::atomic<bool> isEnding = false;

private:
    Transfers() = default;

    std::mutex mutex;
    std::vector<std::pair<std::shared_ptr<const Download>, std::thread>> running;
};

// A result other than 0 makes libcurl abort the transfer.
int IsToEnd(void*, curl_off_t, curl_off_t, curl_off_t, curl_off_t) { return Transfers::Get().isEnding; }

std::string Fetch(const std::string& address, DownloadLimits limits, const WebForm& form, FormCoding coding,
                  std::string& bytes) {
    const std::unique_ptr<CURL, void (*)(CURL*)> curl(Transfers::Get().isReady ? curl_easy_init() : nullptr,
                                                      curl_easy_cleanup);
    if (!curl) return "libcurl can't be initialised";
    // Take() appends to the caller's string through this reference, so a failed transfer can leave
    // partial content behind.
    Target target{bytes, limits.bytes};
    curl_easy_setopt(curl.get(), CURLOPT_URL, address.c_str());
    curl_easy_setopt(curl.get(), CURLOPT_PROTOCOLS_STR, "http,https");
    // Redirects are followed, so they get the same restriction. Otherwise a server could lead the
    // transfer to another protocol.
    curl_easy_setopt(curl.get(), CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl.get(), CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(curl.get(), CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(curl.get(), CURLOPT_TIMEOUT, static_cast<long>(limits.seconds));
    // Keeps libcurl from using signals for timeouts, which don't work well with several threads.
    curl_easy_setopt(curl.get(), CURLOPT_NOSIGNAL, 1L);
    // Turns HTTP status codes from 400 on into errors, instead of delivering the error page as
    // content.
    curl_easy_setopt(curl.get(), CURLOPT_FAILONERROR, 1L);
    // Despite its name this switches the progress callback on. Without it IsToEnd() would never be
    // called.
    curl_easy_setopt(curl.get(), CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl.get(), CURLOPT_XFERINFOFUNCTION, IsToEnd);
    curl_easy_setopt(curl.get(), CURLOPT_WRITEFUNCTION, Take);
    curl_easy_setopt(curl.get(), CURLOPT_WRITEDATA, &target);
    // libcurl doesn't copy the posted text, so it has to live until the transfer is over. The same
    // holds for the parts. An empty form sets neither, which leaves a plain GET request.
    const std::string posted = Encode(curl.get(), form);
    const Parts parts = MakeParts(curl.get(), form);
    if (!form.empty() && coding == FormCoding::Parts) {
        curl_easy_setopt(curl.get(), CURLOPT_MIMEPOST, parts.get());
    } else if (!form.empty()) {
        curl_easy_setopt(curl.get(), CURLOPT_POSTFIELDSIZE, static_cast<long>(posted.size()));
        curl_easy_setopt(curl.get(), CURLOPT_POSTFIELDS, posted.c_str());
    }
    const CURLcode result = curl_easy_perform(curl.get());
    return result == CURLE_OK ? std::string() : curl_easy_strerror(result);
}

}  // namespace

std::shared_ptr<const Download> StartDownload(std::string address, DownloadLimits limits, WebForm form,
                                              FormCoding coding) {
    auto download = std::make_shared<Download>();
    Transfers::Get().Start(download,
                           [download, address = std::move(address), limits, form = std::move(form), coding] {
                               download->error = Fetch(address, limits, form, coding, download->bytes);
                               if (!download->error.empty()) download->bytes.clear();
                               // Comes last, after the error is stored and partial content is
                               // removed, because it tells the caller that both are final.
                               download->isDone = true;
                           });
    return download;
}

}  // namespace engine
