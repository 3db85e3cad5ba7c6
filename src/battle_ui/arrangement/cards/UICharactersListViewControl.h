#pragma once

#include <map>
#include <memory>
#include <vector>

#include "battle_ui/arrangement/cards/StackLayout.h"
#include "battle_ui/arrangement/cards/UICharactersScrollRect.h"
#include "engine/tweens/Sequence.h"
#include "foundation/battle/ISettingsBroker.h"
#include "foundation/injection/IoCContainer.h"
#include "ui/controls/UIControl.h"
#include "ui/lists/ObjectPool.h"

namespace battle_ui {

// The cards of the heroes who can still be placed. The list slides out when there are none, and back in when
// a hero is dragged down from the field.
class UICharactersListViewControl : public ui::UIControl {
public:
    void Init(CharacterExpoModel& newModel);
    // Lets the cards fly in.
    void ShowInitAnimation(engine::Event<> complete);
    // These two hide the list for a pause, and show it again. IsVisibile() doesn't change.
    void HidePauseList(bool animated) { SetAway(true, animated); }
    void ShowPauseList(bool animated) { SetAway(false, animated); }
    void HideAndDestroy();

    // Called by the debug button.
    void ToggleList() { SetVisible(!isVisible, true); }
    // Whether the list is shown. Hiding it for a pause doesn't count.
    bool IsVisibile() const { return isVisible; }
    // Null if there is no such card.
    UICharacterCard* GetCardByName(std::string_view name) const;
    // Lays the cards of this card's stack side by side, so that each can be seen and taken. Gathers any other
    // stack. Returns whether the cards lay in a pile before.
    bool FanOut(const UICharacterCard& card);
    engine::RectTransform& ContentRect() const { return *scrollRect->GetContent(); }

    engine::Event<> eventShowBegin, eventHideEnd;

    void OnCreated() override;
    void OnUpdate() override;
    void OnDestroyed() override;

private:
    using Stack = std::unique_ptr<CardStack>;
    // A screen point in local coordinates: "now" for the list as it is, "shown" as if the list were visible.
    struct PanelPoint {
        glm::vec2 now{0}, shown{0};
    };

    void OnStartDrag(Card card, glm::vec2 screenPoint, int32_t finger);
    void OnDrag(glm::vec2 screenPoint, int32_t finger, bool isOverList);
    void OnEndDrag(DragCardArgs args);
    void OnCantPlaceHere() { cantPlaceHere = true; }
    void OnSelect(Card card);
    void OnTapOnSelected(Card card);
    void OnCancelSelect();
    void OnUpdated() { UpdateVisibility(true); }
    void OnPositionsLoaded();
    void LeaveModel();

    void Compose();
    UICharacterCard& CreateCard(const Card& card);
    CardStack& GetStack(battle::HeroClassEnum heroClass);
    void Clear();
    UICharacterCard* FindView(const Card& card) const;
    CardStack* FindStack(const UICharacterCard& view) const;
    bool IsDragged(const UICharacterCard& view) const;

    void PlaceCards(CardStack& stack);
    void UpdateStacks();
    PanelPoint GetPanelPoint(const glm::vec2& screenPoint, const engine::RectTransform& rect) const;
    void PlaceDragged(UICharacterCard& view, const glm::vec2& screenPoint);
    // Changes the order of the stacks in a single row when a card is dragged over another stack.
    void ReorderStacks();
    void TellRefusal(const DragCardArgs& args);

    // These two animate the list in each frame: stacks fan out or gather, and the selected card scrolls into
    // view.
    void MoveFans();
    void RevealSelected();

    bool HasFreeHero() const;
    bool HasFreePet() const;
    void UpdateVisibility(bool animated);
    void UpdateVisibilityForDrag(bool isOverList);
    void SetVisible(bool value, bool animated);
    // How far the list moves down to be out of sight.
    float GetHideOffset() const;
    void SetAway(bool value, bool animated);
    // Slides all parts of the list to where they belong, even if an interrupted slide has left them half-way.
    void Slide(bool animated);

    CharacterExpoModel* model = nullptr;
    std::vector<Stack> stacks;
    // The stack that is fanned out, or null.
    CardStack* fannedOut = nullptr;
    StackLayout layout;
    // Unlocked cards come first.
    std::vector<engine::Ref<UICharacterCard>> cardViews;
    struct Dragged {
        engine::Ref<UICharacterCard> view;
        glm::vec2 screenPoint{0};
    };
    std::map<int32_t, Dragged> fingers;
    engine::Ref<UICharacterCard> selectedCard;
    engine::Sequence cardInitAnimation, hideTween;
    float cardWidth = 0;
    bool isRevealing = false;
    bool cantPlaceHere = false;
    bool isVisible = true;
    // True while the list is hidden for a pause.
    bool isAway = false;

    engine::Ref<UICharacterCard> cardTemplate, petCardTemplate;
    float paddingLeft = 0, paddingRight = 0, spacing = 0;
    engine::Ref<UICharactersScrollRect> scrollRect;
    engine::Ref<engine::RectTransform> tweenRect;
    engine::Ref<engine::SceneObject> touchHitBox, debugButton;
    glm::vec3 stackCardDeltaOffset{15, 15, 0};
    engine::Ref<ui::ObjectPool> pool;

    std::shared_ptr<foundation::ISettingsBroker> settingsBroker;
    INJECTED(settingsBroker)

    ENGINE_CLASS(UICharactersListViewControl, (ui::UIControl),
                 (cardTemplate, petCardTemplate, paddingLeft, paddingRight, spacing, scrollRect, tweenRect,
                  touchHitBox, debugButton, stackCardDeltaOffset, pool, ToggleList))
};

}  // namespace battle_ui
