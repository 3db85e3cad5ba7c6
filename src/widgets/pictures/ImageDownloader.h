#pragma once

#include <deque>
#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "engine/routines/Routine.h"
#include "engine/scene/SceneObject.h"
#include "widgets/pictures/DownloadCacheCollection.h"

namespace widgets {

// Whoever shows the picture keeps it: the downloader lets go of old ones.
struct DownloadArguments {
    bool IsSuccess = false;
    std::shared_ptr<engine::Texture> Texture = nullptr;
};

// Fetches pictures of the web, a few at a time and each only once.
class ImageDownloader : public engine::Component {
public:
    // It stays when scenes are replaced.
    static ImageDownloader& Instance();
    // Where pictures are kept between runs.
    static void SetFolder(std::filesystem::path path) { folder = std::move(path); }
    static bool IsValidURL(std::string_view url);

    // Calls back once in any case, at once with a picture that is there.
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
