#pragma once

#include <memory>

#include "engine/canvas/Image.h"
#include "ui/controls/NotificationCircleMarkBase.h"
#include "ui/controls/UITween.h"
#include "widgets/marks/Mark.h"

namespace net {
class IRewardedAds;
}

namespace widgets {

// A notification badge that shows the count of one Mark.
class NotificationCircleMark : public ui::NotificationCircleMarkBase {
public:
    void UpdateView() override;
    void SetVisibleContent(bool value) override;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    Mark& GetMark() const;
    void UpdateCount() { Set(GetMark().Count()); }
    bool IsAdMissing() const;
    void HideWithAlphaScaling();

    engine::Ref<ui::UITween> hideTween;      // optional; fades out a badge whose mark is hidden
    std::shared_ptr<net::IRewardedAds> ads;  // null if the mark doesn't depend on ads

    ENGINE_CLASS(NotificationCircleMark, (ui::NotificationCircleMarkBase), (hideTween))
};

// The badge of the daily tasks. Its background shines while there is a reward to claim.
class DailyTaskCircleMark : public NotificationCircleMark {
public:
    void UpdateView() override;

protected:
    void Deactivate() override;

private:
    engine::Ref<engine::Material> specialFXMaterial;
    engine::Ref<engine::Image> back;

    ENGINE_CLASS(DailyTaskCircleMark, (NotificationCircleMark), (specialFXMaterial, back))
};

}  // namespace widgets
