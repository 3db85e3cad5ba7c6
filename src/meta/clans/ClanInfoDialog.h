#pragma once

#include "meta/clans/ClanInfoView.h"
#include "widgets/BaseView.h"

namespace meta {

// The details of the player's own clan, with a button to leave it. High ranks can edit its settings, too.
class ClanInfoDialog : public widgets::BaseView {
public:
    void OnClickLeave();

    void OnStart() override;

protected:
    void OnUpdateData(bool animated) override;

private:
    void ShowTab(int tab);
    void Leave();

    engine::Ref<ClanInfoView> clanInfoView;
    engine::Ref<engine::SceneObject> infoPage, editorPage;
    engine::Ref<ui::UIToggleSlider> tabControl;
    engine::Ref<engine::RectTransform> confirmationAnchor;

    ENGINE_CLASS(ClanInfoDialog, (widgets::BaseView),
                 (clanInfoView, infoPage, editorPage, tabControl, confirmationAnchor, OnClickLeave))
};

}  // namespace meta
