#pragma once

#include <array>
#include <vector>

#include "battle_ui/arrangement/CharacterExpoModel.h"
#include "battle_ui/arrangement/SquareZoneEntity.h"
#include "engine/graphics/CameraView.h"
#include "engine/routines/Routine.h"
#include "foundation/audio/SoundPlayer.h"
#include "foundation/injection/IoCContainer.h"
#include "presentation/bodies/EntitySceneObject.h"
#include "presentation/pools/PoolSystem.h"

namespace battle_ui {

// Shows the bodies of the squad while it is arranged, and whether a dragged hero can stand where it is. When
// Play is pressed, the battle takes over the bodies.
class CharactersAlignmentControl : public engine::Component {
public:
    using Body = engine::Ref<presentation::EntitySceneObject>;

    void Init(CharacterExpoModel& newModel);
    void DisposeModel();
    // Recreates all bodies.
    void UpdateData();

    // The bodies in the order in which the battle creates their heroes.
    const std::vector<Body>& GrabCharactersObjects();
    // Forgets the bodies, which belong to the battle now.
    void DestroyEverythingExceptCurrentGameEntities();
    void Clear();
    void HideSquare() {
        if (startSquare) startSquare->Hide();
    }
    // Returns the hero whose body the ray hits, otherwise the one nearest to "ground". Null if none is near.
    presentation::EntitySceneObject* FindHero(const engine::Ray& ray, const glm::vec3& ground) const;

    void OnCreated() override { foundation::ObjectExtensions::Inject(*this); }
    void OnDestroyed() override { DisposeModel(); }

private:
    void OnStartDrag(Card card, glm::vec2 screenPoint, int32_t finger);
    void OnDrag(glm::vec2 screenPoint, int32_t finger, bool isOverList);
    void OnEndDrag(DragCardArgs args);
    void OnSelect(Card card);
    void OnCancelSelect();
    void OnTouchDown(presentation::EntitySceneObject* hero, int32_t finger);
    void OnTouchUp(presentation::EntitySceneObject* hero, int32_t finger);

    Body MakeBody(const Card& card);
    Body TakeBody(const Card& card);
    void GiveBack(Body body);
    Body TakeDropped(const Card& card);
    engine::Routine ShowRange(Body body);

    void HideHints();
    void ShowWhetherItFits(presentation::EntitySceneObject& body);
    void SetRing(const battle::Configs& cards, presentation::RadiusViewMode mode);
    battle::Configs TargetsOf(const battle::EntityConfig& healer, const battle::Configs& candidates) const;
    void ShowTargetsOf(const battle::EntityConfig& healer);
    void ShowHealersOf(const Card& card, bool withTargets);

    CharacterExpoModel* model = nullptr;
    std::vector<Body> heroes;
    std::array<Body, CharacterExpoModel::fingerMax> dragHero;
    // The body of the selected card. Hidden until the card is placed by a tap.
    Body selectedHero;
    std::shared_ptr<presentation::PoolSystem> poolSystem;
    engine::Ref<SquareZoneEntity> startSquare;
    engine::Ref<foundation::SoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> clipAdded, clipRemoved;

    INJECTED(poolSystem)
    ENGINE_CLASS(CharactersAlignmentControl, (engine::Component),
                 (startSquare, soundPlayer, clipAdded, clipRemoved))
};

}  // namespace battle_ui
