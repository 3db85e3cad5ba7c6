/*
 * Shows a new clan rank and reveals the parts of the screen one after another. Init() fills in the
 * rank, while OnShow() hides the parts and builds the sequence that brings them back.
 */
#include "meta/clans/UINewRankScreen.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "meta/clans/ClanTexts.h"

namespace meta {

ENGINE_TYPE(UINewRankScreen);

UINewRankScreen& UINewRankScreen::Init(net::ClanRankEnum rank) {
    iconImage->Set(rank);
    rankName->SetText(ClanTexts::Rank(rank));
    return *this;
}

void UINewRankScreen::OnShow(bool animated) {
    UIControl::OnShow(animated);
    // Otherwise the steps of an earlier show could run among the new ones.
    sequence.Kill();
    // The steps of the animation, each with the delay after the previous one in seconds.
    const std::pair<float, std::vector<engine::Ref<ui::UITween>>> steps[] = {
        {0.15f, {congratulationTween}},
        {0.35f, {titleTween}},
        {0.15f, {iconTween}},
        {0.15f, {nameTween, effectTween}},
        {0.15f, {buttonTween}}};
    sequence = engine::MakeSequence();
    for (const auto& [delay, tweens] : steps) {
        for (const auto& tween : tweens) tween->Hide(false);
        // The delays add up: the steps start after 0.15, 0.5, 0.65, 0.8 and 0.95 seconds.
        sequence.AppendInterval(delay);
        sequence.AppendCallback(this, [tweens, animated] {
            for (const auto& tween : tweens) tween->Show(animated);
        });
    }
}

void UINewRankScreen::OnDestroyed() {
    sequence.Kill();
    UIControl::OnDestroyed();
}

}  // namespace meta
