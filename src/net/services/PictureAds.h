#pragma once

#include "engine/canvas/Image.h"
#include "engine/tweens/Tween.h"
#include "net/services/IVideoAds.h"
#include "ui/controls/UIControl.h"

namespace net {

// A full-screen picture in place of a video. A ring shows the time left; the player can close it at any time.
class VideoAd : public ui::UIControl {
public:
    engine::Event<> EventEnded, EventClosed;

    void Close();

    void OnStart() override;
    void OnDestroyed() override { tween.Kill(); }

private:
    engine::Ref<engine::Image> ring;
    engine::Tween tween;

    ENGINE_CLASS(VideoAd, (ui::UIControl), (ring, Close))
};

// Simulates a video service by showing a picture. Testers choose whether one is available.
class PictureAds : public IVideoAds {
public:
    enum class Supply { Ready, None, Fails };

    static PictureAds& Get();

    void SetSupply(Supply value);

    void CheckIntegration() const override;
    void Start(const std::string& userId, IVideoListener& newListener) override;
    void Stop() override { listener = nullptr; }
    bool IsAvailable() const override { return supply != Supply::None && !isResting; }
    void Show(std::string_view place) override;

private:
    void End();
    void Rest(bool value);

    IVideoListener* listener = nullptr;
    Supply supply = Supply::Ready;
    // True while an ad is shown, and until the next one is available.
    bool isResting = false;
};

}  // namespace net
