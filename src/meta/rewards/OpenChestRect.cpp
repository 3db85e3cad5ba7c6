#include "meta/rewards/OpenChestRect.h"

#include "base/text/EnumNames.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(OpenChestRect);

namespace {

const engine::SceneObject* FindBody(foundation::ChestTypeEnum type) {
    engine::Resources& resources = engine::Engine::Get().resources;
    const std::string own = "ChestsOpen/" + std::string(base::EnumName(type));
    return resources.Load<engine::SceneObject>(resources.Has(own) ? own : "ChestsOpen/StarGray");
}

}  // namespace

void OpenChestRect::ProcessReward(foundation::ChestTypeEnum type) {
    constexpr float fadeTime = 0.35f;
    if (chest) engine::Destroy(chest.Get());
    chest = &engine::Instantiate(FindBody(type), place);
    chest->name = "Chest";
    animator = chest->FindComponentBelow<engine::Animator>(engine::Look::InactiveToo);
    fadeTweener.Kill(false);
    if (auto* const group = chest->FindComponent<engine::CanvasGroup>()) {
        group->SetAlpha(0);
        fadeTweener = engine::TweenAlpha(group, 1, fadeTime).SetEase(engine::Ease::Linear);
    }
}

void OpenChestRect::Play(std::string_view state) {
    if (animator) animator->Play(state);
}

void OpenChestRect::UpdateCardsLeft(int32_t count) {
    cardsLeftIconGO->SetActive(count > 0);
    cardsLeftText->SetText(std::to_string(count));
}

}  // namespace meta
