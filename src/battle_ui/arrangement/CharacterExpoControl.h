#pragma once

#include <array>
#include <optional>

#include "battle_ui/arrangement/CharacterAlignmentManager.h"
#include "engine/input/PointerHandlers.h"

namespace presentation {
class EntitySceneObject;
}

namespace battle_ui {

class UICharacterCard;
class UICharactersScrollRect;

// Interprets touches while the squad is arranged: as a tap, a scroll of the cards, or a drag of a hero from
// or to the field. Each finger is handled on its own.
class CharacterExpoControl : public engine::RectComponent,
                             public engine::IPointerDownHandler,
                             public engine::IPointerUpHandler,
                             public engine::IPointerExitHandler,
                             public engine::IPotentialDragHandler,
                             public engine::IBeginDragHandler,
                             public engine::IDragHandler,
                             public engine::IEndDragHandler,
                             public engine::IScrollHandler {
public:
    // Objects with this name are the parts of a card that react to touches.
    static constexpr std::string_view cardHitBox = "CharacterCardHitBox";

    void Init(CharacterExpoModel& newModel, engine::RectTransform& cards);
    // Releases the model. From now on all touches are ignored.
    void ForgetModel() { model = nullptr; }

    engine::Event<> PointerDown, PointerUp, DragStarted;

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;
    void OnPointerExit(engine::PointerEvent& event) override;
    void OnPotentialDrag(engine::PointerEvent& event) override;
    void OnBeginDrag(engine::PointerEvent& event) override;
    void OnDrag(engine::PointerEvent& event) override;
    void OnEndDrag(engine::PointerEvent& event) override;
    void OnScroll(engine::PointerEvent& event) override;

    void OnDisabled() override { CancelTouchProcess(); }
    void OnAppPaused(bool) override { CancelTouchProcess(); }
    void OnAppFocused(bool) override { CancelTouchProcess(); }
    void OnDestroyed() override;

private:
    struct Finger {
        // Where the touch began. Empty if the touch can no longer be a tap.
        std::optional<glm::vec2> tapPoint;
        engine::Ref<UICharacterCard> card;
        engine::Ref<presentation::EntitySceneObject> hero;
        // Where the drag of a card began. Empty while no card is dragged.
        std::optional<glm::vec2> dragStart;
        // When the drag began. Only set for a hero that was dragged from the field.
        std::optional<double> dragStartTime;
        bool isOverList = false;
        bool isDown = false;
        // True if this touch has stopped a scrolling list. Such a touch doesn't select a card.
        bool isStoppingList = false;
    };

    // Null without a model, and for more fingers than the model supports.
    Finger* Find(int pointer);
    // The topmost UI element at the touched point, except this control and its proxy. Null over the field.
    engine::SceneObject* PickElement(const engine::PointerEvent& event) const;
    presentation::EntitySceneObject* PickHero(const glm::vec2& point) const;
    void Scroll(void (UICharactersScrollRect::*call)(engine::PointerEvent&), engine::PointerEvent& event);
    void Move(engine::PointerEvent& event);
    void TryStartDrag(Finger& finger, int32_t index, const glm::vec2& point);
    void Tap(engine::PointerEvent& event);
    void EndDrag(Finger& finger, int32_t index, const glm::vec2& point);
    bool IsFlick(const Finger& finger, const glm::vec2& point) const;
    bool IsOverList(const glm::vec2& point) const;
    // Raises PointerUp if no other finger is on the field or the cards.
    void TellPointerUp(int pointer);
    void CancelTouchProcess();

    CharacterExpoModel* model = nullptr;
    engine::Ref<engine::RectTransform> listRect;
    std::array<Finger, CharacterExpoModel::fingerMax> fingers;

    engine::Ref<UICharactersScrollRect> scroller;
    engine::Ref<CharacterAlignmentManager> alignmentManager;
    engine::Ref<engine::SceneObject> iPointerProxyObject;

    std::shared_ptr<presentation::VirtualCameraManager> cameraManager;
    INJECTED(cameraManager)
    // Refers to cameraManager, but becomes null when the camera is destroyed together with the field.
    engine::Ref<presentation::VirtualCameraManager> fieldCamera;

    ENGINE_CLASS(CharacterExpoControl,
                 (engine::RectComponent, engine::IPointerDownHandler, engine::IPointerUpHandler,
                  engine::IPointerExitHandler, engine::IPotentialDragHandler, engine::IBeginDragHandler,
                  engine::IDragHandler, engine::IEndDragHandler, engine::IScrollHandler),
                 (scroller, alignmentManager, iPointerProxyObject))
};

// A hit area that forwards all touches to CharacterExpoControl. While it is touched it lies over all its
// neighbours, so that a finger can be dragged across them.
class UIHitBoxProxy : public engine::RectComponent,
                      public engine::IPointerDownHandler,
                      public engine::IPointerUpHandler,
                      public engine::IPointerExitHandler,
                      public engine::IPotentialDragHandler,
                      public engine::IBeginDragHandler,
                      public engine::IDragHandler,
                      public engine::IEndDragHandler,
                      public engine::IScrollHandler {
public:
    void OnPointerDown(engine::PointerEvent& event) override { target->OnPointerDown(event); }
    void OnPointerUp(engine::PointerEvent& event) override { target->OnPointerUp(event); }
    void OnPointerExit(engine::PointerEvent& event) override { target->OnPointerExit(event); }
    void OnPotentialDrag(engine::PointerEvent& event) override { target->OnPotentialDrag(event); }
    void OnBeginDrag(engine::PointerEvent& event) override { target->OnBeginDrag(event); }
    void OnDrag(engine::PointerEvent& event) override { target->OnDrag(event); }
    void OnEndDrag(engine::PointerEvent& event) override { target->OnEndDrag(event); }
    void OnScroll(engine::PointerEvent& event) override { target->OnScroll(event); }

    void OnStart() override;
    void OnDestroyed() override;

private:
    void Rise();
    void Return();

    engine::Ref<CharacterExpoControl> target;
    engine::Ref<engine::SceneObject> initParent;
    size_t initSiblingId = 0;

    ENGINE_CLASS(UIHitBoxProxy,
                 (engine::RectComponent, engine::IPointerDownHandler, engine::IPointerUpHandler,
                  engine::IPointerExitHandler, engine::IPotentialDragHandler, engine::IBeginDragHandler,
                  engine::IDragHandler, engine::IEndDragHandler, engine::IScrollHandler),
                 (target))
};

}  // namespace battle_ui
