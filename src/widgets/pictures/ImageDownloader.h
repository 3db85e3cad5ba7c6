#pragma once

#include <deque>
#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "engine/routines/Routine.h"
#include "engine/scene/SceneObject.h"
#include "widgets/pictures/DownloadCacheCollection.h"

namespace widgets {

// The result of a download. Keep the texture while it is shown, because the downloader drops old ones.
struct DownloadArguments {
    bool IsSuccess = false;
    std::shared_ptr<engine::Texture> Texture = nullptr;
};

// Downloads pictures, a few at a time, and caches them.
class ImageDownloader : public engine::Component {
public:
    // Created at the first call, and kept when scenes change.
    static ImageDownloader& Instance();
    // Sets the folder in which pictures are kept between runs. Call this before Instance().
    static void SetFolder(std::filesystem::path path) { folder = std::move(path); }
    static bool IsValidURL(std::string_view url);

    // Calls back exactly once, even if the download fails.
    void AddDownloadRequest(std::string link, engine::Event<const DownloadArguments&> onDownload);

    void OnCreated() override;

private:
    struct DownloadRequest {
        std::string Link;
        engine::Event<const DownloadArguments&> Callback;
    };

    void ProcessDownload();
    engine::Routine Download(DownloadRequest request);
    void ClearCache() { cache.Clear(); }

    static inline engine::Ref<ImageDownloader> instance;
    static inline std::filesystem::path folder;

    std::deque<DownloadRequest> downloadBuffer;
    int downloadWebRequestsConut = 0;
    DownloadCacheCollection cache;

    ENGINE_CLASS(ImageDownloader, (engine::Component))
};

}  // namespace widgets
