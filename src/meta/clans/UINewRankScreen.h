/*
 * Presents a new clan rank by its icon and name, with parts that appear in a timed sequence.
 */
#pragma once

#include "engine/text/Text.h"
#include "engine/tweens/Sequence.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"
#include "widgets/RankImage.h"

namespace meta {

// Celebrates the player's new rank in the clan.
class UINewRankScreen : public ui::UIControl {
public:
    // Returns the screen itself, so that further calls can be chained.
    UINewRankScreen& Init(net::ClanRankEnum rank);

    void OnDestroyed() override;

protected:
    void OnShow(bool animated) override;

private:
    engine::Ref<widgets::RankImage> iconImage;
    engine::Ref<engine::Text> rankName;
    engine::Ref<ui::UITween> congratulationTween, titleTween, effectTween, iconTween, nameTween, buttonTween;
    // Kept so that a repeated show or OnDestroyed() can stop the steps that are still to come.
    engine::Sequence sequence;

    ENGINE_CLASS(UINewRankScreen, (ui::UIControl),
                 (iconImage, rankName, congratulationTween, titleTween, effectTween, iconTween, nameTween,
                  buttonTween))
};

}  // namespace meta
