/*
 * Keeps one scene body for each hero being arranged and moves it as the model reports drags,
 * selections and touches. A body is held in one place at a time: in heroes when it stands on the
 * field, in dragHero under the finger that drags it, or in selectedHero. Taking a body removes it
 * from heroes, and a drop either puts it back there or releases it to the pool. The ring hints
 * visit heroes only, so they leave the body in hand alone. Init must run before the handlers,
 * because they read the model.
 */
#include "battle_ui/arrangement/CharactersAlignmentControl.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "engine/Engine.h"
#include "engine/input/WorldRays.h"
#include "engine/routines/Routines.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "presentation/bodies/SideGameEntityView.h"
#include "presentation/bodies/VisualFactorySystem.h"

namespace battle_ui {

ENGINE_TYPE(CharactersAlignmentControl);

using battle::Configs;
using battle::EntityConfig;
using presentation::EntitySceneObject;
using presentation::RadiusViewMode;
using presentation::RangeViewMode;
namespace HeroesLocation = battle::HeroesLocation;
namespace HeroUtils = battle::HeroUtils;

namespace {

// How long a placed hero shows its range, in real seconds.
constexpr float rangeShowDelay = 0.5f;
// The maximum distance between a hero and a touch that selects it, in world units.
constexpr float nearEnough = 2.25f;

// Heroes that pass either check get the healing hints: their range and the heroes it reaches.
bool Heals(const EntityConfig& hero) { return HeroUtils::IsHealer(hero) || HeroUtils::IsSuccubChan(hero); }

// Compares the configs themselves, not their addresses. An empty body matches nothing, so unused
// slots of dragHero can be searched too.
bool IsBodyOf(const CharactersAlignmentControl::Body& body, const EntityConfig& card) {
    return body && *body->GetEntityConfig() == card;
}

void HideRings(EntitySceneObject& body) {
    body.SetRangeViewMode(RangeViewMode::Hide);
    body.SetRadiusViewMode(RadiusViewMode::Hide);
}

}  // namespace

void CharactersAlignmentControl::Init(CharacterExpoModel& newModel) {
    using Control = CharactersAlignmentControl;
    // Detaches from the previous model first, otherwise its events would still arrive here. Each
    // handler added below needs its counterpart in DisposeModel.
    DisposeModel();
    model = &newModel;
    model->eventStartDragCard.Add<&Control::OnStartDrag>(this);
    model->eventDragCard.Add<&Control::OnDrag>(this);
    model->eventEndDragCard.Add<&Control::OnEndDrag>(this);
    model->eventSelectCard.Add<&Control::OnSelect>(this);
    model->eventCancelSelectCard.Add<&Control::OnCancelSelect>(this);
    model->eventTouchDown.Add<&Control::OnTouchDown>(this);
    model->eventTouchUp.Add<&Control::OnTouchUp>(this);
    model->eventPositionsLoaded.Add<&Control::UpdateData>(this);
    model->eventDeleted.Add<&Control::DisposeModel>(this);
    GetSceneObject().SetActive(true);
    if (startSquare) {
        using Place = SquareZoneEntity::TypePosition;
        startSquare->SetPosition(model->IsFirstLocation() ? Place::FirstLocation : Place::Norm);
    }
    // Comes last because it reads the table of the new model.
    UpdateData();
}

// Does nothing without a model, so it can be called repeatedly. It only detaches the handlers and
// leaves the bodies as they are.
void CharactersAlignmentControl::DisposeModel() {
    using Control = CharactersAlignmentControl;
    if (!model) return;
    model->eventStartDragCard.Remove<&Control::OnStartDrag>(this);
    model->eventDragCard.Remove<&Control::OnDrag>(this);
    model->eventEndDragCard.Remove<&Control::OnEndDrag>(this);
    model->eventSelectCard.Remove<&Control::OnSelect>(this);
    model->eventCancelSelectCard.Remove<&Control::OnCancelSelect>(this);
    model->eventTouchDown.Remove<&Control::OnTouchDown>(this);
    model->eventTouchUp.Remove<&Control::OnTouchUp>(this);
    model->eventPositionsLoaded.Remove<&Control::UpdateData>(this);
    model->eventDeleted.Remove<&Control::DisposeModel>(this);
    model = nullptr;
}

void CharactersAlignmentControl::UpdateData() {
    // Also takes back bodies that are selected or being dragged, so a drag in progress loses its
    // body here.
    Clear();
    for (const Card& card : model->Table()) {
        if (Body body = TakeBody(card)) heroes.push_back(body);
    }
}

const std::vector<CharactersAlignmentControl::Body>& CharactersAlignmentControl::GrabCharactersObjects() {
    for (const Body& body : heroes) {
        body->KillAnimatePosition();
        HideRings(*body);
    }
    return heroes;
}

// Detaches from the model first, so that no later event touches bodies the battle uses. The
// selected body isn't on the field and returns to the pool, while those in heroes are dropped
// without a release.
void CharactersAlignmentControl::DestroyEverythingExceptCurrentGameEntities() {
    DisposeModel();
    GiveBack(std::exchange(selectedHero, {}));
    // Called for its side effects: it stops the movement and hides the rings, which has to happen
    // before the list is emptied.
    GrabCharactersObjects();
    heroes.clear();
    dragHero = {};
}

void CharactersAlignmentControl::Clear() {
    GiveBack(std::exchange(selectedHero, {}));
    for (Body& body : dragHero) GiveBack(std::exchange(body, {}));
    // GiveBack erases from heroes, so the loop runs over a list that was moved out of it.
    for (const Body& body : std::exchange(heroes, {})) GiveBack(body);
}

// The ray has priority. Bodies it hits that aren't in heroes, such as one being dragged, are
// skipped.
EntitySceneObject* CharactersAlignmentControl::FindHero(const engine::Ray& ray,
                                                        const glm::vec3& ground) const {
    const engine::LayerMask layers = engine::Engine::Get().layers.GetMask("Hero");
    for (const engine::RayHit& hit : engine::CastRay(ray, layers)) {
        auto* const body = hit.object->FindComponentAbove<EntitySceneObject>();
        if (body && std::ranges::find(heroes, Body(body)) != heroes.end()) return body;
    }
    EntitySceneObject* nearest = nullptr;
    float least = nearEnough;
    for (const Body& body : heroes) {
        const float distance = glm::distance(body->GetTransform().GetPosition(), ground);
        // The limit shrinks with each match: with heroes at 2.0 and then 1.5, the second wins, and
        // one at exactly 2.25 is never chosen. A gold staff can be picked only by a direct hit of
        // the ray.
        if (distance >= least || HeroUtils::IsGoldStaff(*body->GetEntityConfig())) continue;
        least = distance;
        nearest = body.Get();
    }
    return nearest;
}

CharactersAlignmentControl::Body CharactersAlignmentControl::MakeBody(const Card& card) {
    const Body body = presentation::VisualFactorySystem::CreateSceneObject(*poolSystem, card);
    auto* const side =
        body ? body->GetSceneObject().FindComponent<presentation::SideGameEntityView>() : nullptr;
    if (side) side->WearColours(true);
    return body;
}

// Hands over the body that stands on the field, or makes a new one if there is none. The caller
// must store it or give it back, since heroes no longer holds it. The result can be empty if no
// body could be created.
CharactersAlignmentControl::Body CharactersAlignmentControl::TakeBody(const Card& card) {
    const auto found = std::ranges::find_if(heroes, [&](const Body& body) { return IsBodyOf(body, *card); });
    if (found == heroes.end()) return MakeBody(card);
    const Body body = *found;
    heroes.erase(found);
    return body;
}

// Takes the body by value, because a reference into heroes would be invalidated by the erase
// before the release.
void CharactersAlignmentControl::GiveBack(Body body) {
    if (!body) return;
    std::erase(heroes, body);
    poolSystem->Release(body->GetPoolEntity());
}

void CharactersAlignmentControl::OnStartDrag(Card card, glm::vec2, int32_t finger) {
    Body& held = dragHero.at(static_cast<size_t>(finger));
    // If the card is already selected, its body stays in selectedHero, and OnDrag falls back to
    // that one. A finger that already holds a body keeps it.
    if (!held && !IsBodyOf(selectedHero, *card)) held = TakeBody(card);
}

void CharactersAlignmentControl::OnSelect(Card card) {
    if (selectedHero) return;
    selectedHero = TakeBody(card);
    // Hidden until OnDrag finds it outside the list or OnEndDrag places it.
    if (selectedHero) selectedHero->GetSceneObject().SetActive(false);
}

void CharactersAlignmentControl::OnCancelSelect() { GiveBack(std::exchange(selectedHero, {})); }

void CharactersAlignmentControl::OnDrag(glm::vec2, int32_t finger, bool isOverList) {
    const Body& held = dragHero.at(static_cast<size_t>(finger));
    const Body body = held ? held : selectedHero;
    if (!body) return;
    body->KillAnimatePosition();
    // Follows the position stored in the config, not the screen point, which is why that argument
    // is unused.
    body->SetPosition(body->GetEntityConfig()->position);
    body->GetSceneObject().SetActive(!isOverList);
    // Clears the hints of the previous drag event before new ones are drawn, otherwise heroes that
    // are no longer affected would keep their rings.
    HideHints();
    if (!isOverList) return ShowWhetherItFits(*body);
    HideRings(*body);
    if (startSquare) startSquare->Blue();
}

// Ranges are hidden only for healing heroes, because the hints show no other ranges on standing
// heroes. The short range display of a hero just placed thus survives.
void CharactersAlignmentControl::HideHints() {
    for (const Body& body : heroes) {
        body->SetRadiusViewMode(RadiusViewMode::Hide);
        if (Heals(*body->GetEntityConfig())) body->SetRangeViewMode(RangeViewMode::Hide);
    }
}

// The ring of the body is green only if the squad has room, the hero is inside the start area and
// nobody is in the way. The square judges less: it stays blue when another hero blocks the spot,
// but turns red when the squad is full. A gold staff ignores the limit.
void CharactersAlignmentControl::ShowWhetherItFits(EntitySceneObject& body) {
    const Card& card = body.GetEntityConfig();
    const bool isFull = model->IsLimitOfHeroesReached() && !HeroUtils::IsGoldStaff(*card);
    const bool isInside =
        !isFull && HeroesLocation::IsInStartRect(RandomArrangeHeroes::AreaAround(model->Centre()),
                                                 card->position, card->GetVisualRadiusFP());
    bool fits = isInside;
    if (!isFull) {
        const Configs inTheWay =
            HeroesLocation::CanLocateCharacterWithOthers({}, *card, card->position, model->Table(), false);
        fits = isInside && inTheWay.Count() == 0;
        if (inTheWay.Count() == 0) {
            ShowTargetsOf(*card);
            ShowHealersOf(card, false);
        } else if (!HeroUtils::IsHealer(*card)) {
            ShowHealersOf(card, true);
        }
        // Runs after the healing hints, so red replaces a green ring on a hero that is in the way.
        SetRing(inTheWay, RadiusViewMode::Red);
    }
    body.SetRangeViewMode(RangeViewMode::Show);
    body.SetRadiusViewMode(fits ? RadiusViewMode::Green : RadiusViewMode::Red);
    if (startSquare) isInside ? startSquare->Blue() : startSquare->Red();
}

// Empties the slot that held the body, so the caller becomes its only holder. Returns an empty
// body if the card is neither selected nor dragged.
CharactersAlignmentControl::Body CharactersAlignmentControl::TakeDropped(const Card& card) {
    if (IsBodyOf(selectedHero, *card)) return std::exchange(selectedHero, {});
    const auto held = std::ranges::find_if(dragHero, [&](const Body& body) { return IsBodyOf(body, *card); });
    return held == dragHero.end() ? Body() : std::exchange(*held, {});
}

void CharactersAlignmentControl::OnEndDrag(DragCardArgs args) {
    if (startSquare) startSquare->Blue();
    HideHints();
    const Body body = TakeDropped(args.card);
    if (!body) return;
    // A refused drop and a locked card end the same way: the body goes to the pool and the removal
    // sound plays.
    if (!args.result || args.card->IsLocked) {
        GiveBack(body);
        if (soundPlayer) soundPlayer->Play(clipRemoved.Get(), foundation::Priority::HIGH_PRIORITY);
        return;
    }
    body->KillAnimatePosition();
    body->SetPosition(args.card->position);
    body->GetSceneObject().SetActive(true);
    engine::StartRoutine(*this, [this, body] { return ShowRange(body); });
    heroes.push_back(body);
    if (soundPlayer) soundPlayer->Play(clipAdded.Get(), foundation::Priority::HIGH_PRIORITY);
    // The ground plane is X and Z, so a world point of (1, 0, 3) becomes the place (1, 3).
    const battle::FPVector2 place(battle::FP(args.worldPoint.x), battle::FP(args.worldPoint.z));
    // The body moves there smoothly, but the card's position changes immediately.
    if (place != args.card->position) body->AnimatePosition(place);
}

// Takes the body by value, so the coroutine keeps its own reference during the wait.
engine::Routine CharactersAlignmentControl::ShowRange(Body body) {
    body->SetRangeViewMode(RangeViewMode::Show);
    body->SetRadiusViewMode(RadiusViewMode::Green);
    co_await engine::RealSeconds(rangeShowDelay);
    // The body may have gone during the wait, so it is checked again before use.
    if (!body) co_return;
    body->SetRangeViewMode(RangeViewMode::Hide);
    const RadiusViewMode mode = body->GetRadiusViewMode();
    // A PvP ring that was set in the meantime belongs to another display and stays.
    if (mode != RadiusViewMode::GreenPvp && mode != RadiusViewMode::RedPvp)
        body->SetRadiusViewMode(RadiusViewMode::Hide);
}

void CharactersAlignmentControl::OnTouchDown(EntitySceneObject* hero, int32_t) {
    hero->SetRadiusViewMode(RadiusViewMode::Green);
    hero->SetRangeViewMode(RangeViewMode::Show);
    ShowTargetsOf(*hero->GetEntityConfig());
    ShowHealersOf(hero->GetEntityConfig(), false);
}

void CharactersAlignmentControl::OnTouchUp(EntitySceneObject* hero, int32_t) {
    if (!hero) return;
    // HideHints wouldn't hide the range of a touched hero that doesn't heal, so both of its rings
    // are hidden here.
    HideRings(*hero);
    HideHints();
}

void CharactersAlignmentControl::SetRing(const Configs& cards, RadiusViewMode mode) {
    for (const Body& body : heroes) {
        if (cards.Contains(body->GetEntityConfig())) body->SetRadiusViewMode(mode);
    }
}

// Measures from the healer's stored position. The candidates are passed in, so that a card that
// isn't on the table yet can be tested as well.
Configs CharactersAlignmentControl::TargetsOf(const EntityConfig& healer, const Configs& candidates) const {
    Configs targets =
        HeroesLocation::CanHealCharacters(healer, healer.position, candidates, healer.GetSpellRangeFP());
    targets.RemoveAll([](const Card& card) { return HeroUtils::IsGoldStaff(*card); });
    return targets;
}

void CharactersAlignmentControl::ShowTargetsOf(const EntityConfig& healer) {
    if (Heals(healer)) SetRing(TargetsOf(healer, model->Table()), RadiusViewMode::Green);
}

void CharactersAlignmentControl::ShowHealersOf(const Card& card, bool withTargets) {
    Configs candidates = model->Table();
    // A hero dragged in from the list may be absent from the table, and then no healer would count
    // it as a target.
    if (!candidates.Contains(card)) candidates.Add(card);
    for (const Body& body : heroes) {
        const EntityConfig& healer = *body->GetEntityConfig();
        if (!Heals(healer) || !TargetsOf(healer, candidates).Contains(card)) continue;
        // Marks everyone this healer reaches, not just the given card.
        if (withTargets) ShowTargetsOf(healer);
        body->SetRangeViewMode(RangeViewMode::Show);
    }
}

}  // namespace battle_ui
