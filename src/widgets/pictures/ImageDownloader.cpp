/*
 * Serves requests for pictures from the cache or the network. Requests wait in a queue, and a
 * limited number of routines work on them at once. Each routine looks in the cache, downloads what
 * is missing, calls back, and then starts the next request, so the queue empties without a timer.
 * A failure of any kind reaches the caller as a result without a texture.
 */
#include "widgets/pictures/ImageDownloader.h"

#include <algorithm>
#include <cctype>

#include "base/diagnostics/Log.h"
#include "engine/Display.h"
#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/resources/Download.h"
#include "engine/routines/Routines.h"
#include "engine/scene/Scene.h"
#include "engine/types/DefineType.h"

namespace widgets {

ENGINE_TYPE(ImageDownloader);

namespace {

// Letters outside ASCII have several bytes, all from 0x80 on.
bool IsWord(char character) {
    // std::isalnum is undefined for negative values, which a plain char can have.
    const auto byte = static_cast<unsigned char>(character);
    return std::isalnum(byte) || character == '_' || byte >= 0x80;
}
bool IsOfHost(char character) { return IsWord(character) || character == '.' || character == '-'; }
bool IsOfAddress(char character) {
    return IsOfHost(character) ||
           std::string_view("@~:/?#[]!$&'()*+,;=").find(character) != std::string_view::npos;
}

std::string_view SkipScheme(std::string_view url) {
    for (const std::string_view scheme : {"http://", "https://"}) {
        const auto isSame = [](char a, char b) { return std::tolower(static_cast<unsigned char>(a)) == b; };
        if (std::ranges::equal(url.substr(0, scheme.size()), scheme, isSame))
            return url.substr(scheme.size());
    }
    return url;
}

void TellFailure(const char* error) {
    engine::LogInfo(std::string("A picture can't be downloaded: ") + error);
}

}  // namespace

ImageDownloader& ImageDownloader::Instance() {
    if (!instance) {
        auto& object = engine::SceneObject::Create("ImageDownloader");
        instance = &object.AddComponent<ImageDownloader>();
        engine::Engine::Get().scenes.Keep(object);
    }
    return *instance;
}

void ImageDownloader::OnCreated() {
    // The folder is copied once, so a later SetFolder() doesn't reach this cache.
    cache.folder = folder;
    engine::Engine::Get().display.memoryIsLow.Add<&ImageDownloader::ClearCache>(this);
}

// Requires a dot in the host, with at least one character before it and two after it.
bool ImageDownloader::IsValidURL(std::string_view url) {
    const std::string_view address = SkipScheme(url);
    const size_t dot = address.find('.', 1);
    // In "a.bc" the dot is at 1 and the size is 4, which passes; "a.b" fails, because 3 is not
    // less than 3. "a/b.cd" fails because of the slash before the dot.
    return dot != address.npos && dot + 2 < address.size() && std::ranges::all_of(address, IsOfAddress) &&
           std::ranges::all_of(address.substr(0, dot + 2), IsOfHost);
}

void ImageDownloader::AddDownloadRequest(std::string link,
                                         engine::Event<const DownloadArguments&> onDownload) {
    downloadBuffer.push_back({std::move(link), std::move(onDownload)});
    ProcessDownload();
}

void ImageDownloader::ProcessDownload() {
    constexpr int MaxActiveRequestCount = 4;
    // Starts at most one request per call. Both a new request and a finished one lead here, so a
    // request that finds no room is taken up later.
    if (downloadBuffer.empty() || downloadWebRequestsConut >= MaxActiveRequestCount) return;
    DownloadRequest request = std::move(downloadBuffer.front());
    downloadBuffer.pop_front();
    engine::StartRoutine(*this, Download(std::move(request)));
}

// Takes the request by value, so that it lives in the routine while it waits over several frames.
engine::Routine ImageDownloader::Download(DownloadRequest request) {
    downloadWebRequestsConut++;
    auto texture = cache.Find(request.Link);
    // A link that isn't valid skips the download and goes straight to the callback with a failure.
    if (!texture && IsValidURL(request.Link)) {
        const auto download = engine::StartDownload(request.Link, {.seconds = 5});
        while (!download->isDone) co_await engine::NextFrame();
        if (!download->error.empty())
            TellFailure(download->error.c_str());
        else
            base::Guard([&] { texture = cache.Add(request.Link, download->bytes); }, TellFailure);
    }
    // An exception in the callback is logged here; otherwise it would skip the lines below, and
    // this place among the active requests would never be freed.
    base::Guard([&] { request.Callback({texture != nullptr, texture}); }, engine::LogError);
    downloadWebRequestsConut--;
    ProcessDownload();
}

}  // namespace widgets
