#pragma once

#include "meta/clans/ClanInfoView.h"

namespace meta {

// The details of any clan, with a button to join it. Replaces any other clan dialog that is open.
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
