#pragma once

#include "meta/clans/ClanInfoView.h"

namespace meta {

// Any clan, for who may want to join it. It takes the place of another one that is open.
class ClanInfoLiteDialog : public ui::UIControl {
public:
    void Initialize(const std::shared_ptr<net::Clan>& clan);
    void OnClickJoin();

    void OnCreated() override;

private:
    void ExplainLimit();

    engine::Ref<ClanInfoView> clanInfoView;
    engine::Ref<engine::Material> grayMaterial;
    engine::Ref<engine::Image> joinButtonImage;
    engine::Ref<engine::RectTransform> bubbleTarget, bubbleArea;
    bool canJoin = false;

    ENGINE_CLASS(ClanInfoLiteDialog, (ui::UIControl),
                 (clanInfoView, grayMaterial, joinButtonImage, bubbleTarget, bubbleArea, OnClickJoin))
};

}  // namespace meta
