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

// What the fingers mean while the squad is arranged: a tap, a scroll of the cards, or a hero on his way from
// or to the field. Each finger goes its own way.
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
    // Names what of a card can be taken.
    static constexpr std::string_view cardHitBox = "CharacterCardHitBox";

    void Init(CharacterExpoModel& newModel, engine::RectTransform& cards);
    // Touches mean nothing any more.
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
        // Until it is no tap any more.
        std::optional<glm::vec2> tapPoint;
        engine::Ref<UICharacterCard> card;
        engine::Ref<presentation::EntitySceneObject> hero;
        // While it holds a card.
        std::optional<glm::vec2> dragStart;
        // Of a drag that began on the field.
        std::optional<double> dragStartTime;
        bool isOverList = false;
        bool isDown = false;
        // It has met gliding cards, and chooses none.
        bool isStoppingList = false;
    };

    // None for one that doesn't count.
    Finger* Find(int pointer);
    // What lies under the fingers' own ground; none over the field.
    engine::SceneObject* PickElement(const engine::PointerEvent& event) const;
    presentation::EntitySceneObject* PickHero(const glm::vec2& point) const;
    void Scroll(void (UICharactersScrollRect::*call)(engine::PointerEvent&), engine::PointerEvent& event);
    void Move(engine::PointerEvent& event);
    void TryStartDrag(Finger& finger, int32_t index, const glm::vec2& point);
    void Tap(engine::PointerEvent& event);
    void EndDrag(Finger& finger, int32_t index, const glm::vec2& point);
    bool IsFlick(const Finger& finger, const glm::vec2& point) const;
    bool IsOverList(const glm::vec2& point) const;
    // If no other finger rests.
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
    // None when the scene has ended, and the field with it.
    engine::Ref<presentation::VirtualCameraManager> fieldCamera;

    ENGINE_CLASS(CharacterExpoControl,
                 (engine::RectComponent, engine::IPointerDownHandler, engine::IPointerUpHandler,
                  engine::IPointerExitHandler, engine::IPotentialDragHandler, engine::IBeginDragHandler,
                  engine::IDragHandler, engine::IEndDragHandler, engine::IScrollHandler),
                 (scroller, alignmentManager, iPointerProxyObject))
};

// A ground for the fingers that hands everything on to the control. While it is pressed it lies over all its
// neighbours, so that a finger may cross them.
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
