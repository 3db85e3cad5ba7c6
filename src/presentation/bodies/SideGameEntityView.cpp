#include "presentation/bodies/SideGameEntityView.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "presentation/Vectors.h"

namespace presentation {

ENGINE_TYPE(SideGameEntityView);

namespace {

// What is less than this to one side keeps the body as it looks.
constexpr float leastOffset = 0.25f;
constexpr float leastForward = 0.35f;

bool IsPlayers(const battle::GameEntity& unit) {
    const battle::AgentType side = unit.AgentController.controllerID;
    return side == battle::AgentType::Player || side == battle::AgentType::GoldHero;
}

}  // namespace

void SideGameEntityView::OnCreated() {
    picture = GetSceneObject().FindComponentBelow<engine::Billboard>(engine::Look::InactiveToo);
}

void SideGameEntityView::OnRegister() {
    Subscribe<&SideGameEntityView::OnTurn>(this);
    Subscribe<&SideGameEntityView::OnChangeTarget>(this);
    Subscribe<&SideGameEntityView::OnArbalesterTurn>(this);
    Subscribe<&SideGameEntityView::OnStopTurn>(this);
    Subscribe<&SideGameEntityView::OnMove>(this);
    targetRef = {};
    WearColours(IsPlayers(*game->CurrentFrame->GetGameEntity(entityRef)));
}

void SideGameEntityView::WearColours(bool isPlayers) {
    if (picture) picture->SetMirrored(!isPlayers);
    constexpr std::string_view ours = "/ally/";
    const size_t side = pictures.find(ours);
    worn = pictures;
    if (side != std::string::npos && !isPlayers) worn.replace(side, ours.size(), "/enemy/");
    if (auto* const animator = GetSceneObject().FindComponent<engine::Animator>())
        animator->SetPictures(worn);
}

void SideGameEntityView::OnArbalesterTurn(const battle::ArbalesterTurnEvent& event) {
    if (!event.turn || !picture) return;
    const float offset = ToVector(event.TargetPosition).x - ToVector(event.EntityPosition).x;
    if (std::abs(offset) >= leastOffset) picture->SetMirrored(offset < 0);
}

// Who walks looks where it goes.
void SideGameEntityView::OnMove(const battle::MoveEvent& event) {
    if (event.move) targetRef = {};
}

void SideGameEntityView::OnUpdate() {
    if (!game || !picture) return;
    const auto target =
        game->CurrentFrame->GetConfig(targetRef) ? game->CurrentFrame->GetGameEntity(targetRef) : nullptr;
    const float side = target ? ToVector(target->GetPosition()).x - GetTransform().GetPosition().x
                              : GetTransform().GetForward().x;
    if (std::abs(side) >= (target ? leastOffset : leastForward)) picture->SetMirrored(side < 0);
}

}  // namespace presentation
