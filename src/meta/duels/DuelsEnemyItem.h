#pragma once

#include <array>
#include <memory>

#include "engine/canvas/CanvasGroup.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "meta/profile/ProfileItem.h"
#include "ui/controls/UIButton.h"
#include "widgets/LeagueControl.h"

namespace net {
struct DuelData;
}

namespace meta {

// The card of an opponent, with the result of the fight or the button to start it. The full layout also shows
// the opponent's squad; the parts of the card move from one layout to the other.
class DuelsEnemyItem : public engine::RectComponent {
public:
    void UpdateData(std::shared_ptr<net::DuelData> duelData);
    void SetMode(bool full, bool animated);
    // The size of the card in the full layout.
    void SetFullSize(const glm::vec2& size);

    bool IsFullMode() const { return isFullMode; }
    bool IsAnimating() const { return sequence.IsActive(); }
    const std::shared_ptr<net::DuelData>& GetDuelData() const { return duelData; }

    // UIClick() opens the opponent's profile, UIShowInfo() switches between short and full.
    void UIClick();
    void UIShowInfo() { clickAction(); }
    void Play();
    void PlayWithAd();
    void PlayReplay();
    void PlayAddRatingAnimation();

    // Assign the handler instead of adding it, because each update of the list sets it again.
    engine::Event<> clickAction;

    void OnDisabled() override;

private:
    void ShowResult();
    void ShowSquad();
    void ShowButtons();
    // "share" is 0 for the short layout and 1 for the full one.
    void Arrange(float share);

    engine::Ref<ProfileItem> profile;
    engine::Ref<widgets::LeagueControl> leagueControl;
    engine::Ref<engine::Text> ratingText, lastRatingText;
    std::vector<engine::Ref<engine::SceneObject>> starsProgressControl;
    engine::Color greenColor = engine::white, redColor = engine::white, grayColor = engine::white;
    // playObject is shown before the fight, replayObject after it.
    std::vector<engine::Ref<engine::SceneObject>> playObject, replayObject;
    engine::Ref<engine::SceneObject> replayButton;
    engine::Ref<ui::UIButton> fullInfoButton;
    engine::Ref<engine::RectTransform> profileContainer, playButtonContainer, playWithAD, starsContainer;
    engine::Ref<engine::CanvasGroup> heroesContainerCanvasGroup;
    engine::Ref<engine::RectTransform> heroesContainerRectTransform, itemPrefab;

    std::shared_ptr<net::DuelData> duelData;
    glm::vec2 fullSize{1166, 1260};
    bool isFullMode = false;
    engine::Tween sequence, addRatingTween;

    ENGINE_CLASS(DuelsEnemyItem, (engine::RectComponent),
                 (profile, leagueControl, ratingText, lastRatingText, starsProgressControl, greenColor,
                  redColor, grayColor, playObject, replayObject, replayButton, playWithAD, fullInfoButton,
                  profileContainer, playButtonContainer, starsContainer, heroesContainerCanvasGroup,
                  heroesContainerRectTransform, itemPrefab, UIClick, UIShowInfo, Play, PlayWithAd,
                  PlayReplay))
};

}  // namespace meta
