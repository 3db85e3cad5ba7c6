/*
 * Recolors the picture of the chest when the account's next star chest changes, either at once or
 * in a timed sequence. UpdateChestType() stores the new type before anything is drawn, so
 * GetCurrentChestType() is already ahead of the picture while the old color is still blending. The
 * animated path highlights the chest button through the active control stack. That highlight has
 * to be taken away again, by the last step of the sequence or, if the chest goes away earlier, by
 * OnDestroyed().
 */
#include "widgets/rewards/UIMainChest.h"

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/chests/ChestsManager.h"
#include "ui/dialogs/UIControlStack.h"

using foundation::ChestTypeEnum;

namespace widgets {

ENGINE_TYPE(UIMainChest);

void UIMainChest::UpdateChestType(bool animated, engine::Event<bool> callback) {
    const ChestTypeEnum last =
        std::exchange(CurrentChestType, net::Account::Instance->chestsManager->nextStarsChestType);
    if (animated) {
        if (const auto stack = ui::UIControlStack::GetActive()) stack->ShowHint(*chestButton);
        AnimateSwitch(last, CurrentChestType, std::move(callback));
    } else {
        Paint(FindColor(CurrentChestType));
        callback(false);
    }
}

void UIMainChest::AnimateSwitch(ChestTypeEnum from, ChestTypeEnum to, engine::Event<bool> callback) {
    // The blend ends after 1 + 0.75 + 0.25 = 2 seconds, which is when the callback gets true. The
    // highlight stays for another 0.85 seconds, until 2.85.
    constexpr float wait = 1, change = 0.75f, blend = 0.25f, rest = 0.85f;
    switchSequence.Kill();
    switchSequence = engine::MakeSequence()
                         .AppendInterval(wait)
                         .AppendCallback(this,
                                         [this] {
                                             soundPlayer->Play(upgradeClickClip.Get());
                                             animator->Play("Change");
                                         })
                         .AppendInterval(change)
                         .AppendCallback(this, [this, to] { PlayParticles(to); })
                         .Append(engine::TweenValue(this, 0, 1, blend,
                                                    [this, last = FindColor(from), next = FindColor(to)](
                                                        float share) { Paint(glm::mix(last, next, share)); }))
                         .AppendCallback(this, [callback = std::move(callback)] { callback(true); })
                         .AppendInterval(rest)
                         .AppendCallback(this, [] {
                             if (const auto stack = ui::UIControlStack::GetActive()) stack->HideHint();
                         });
}

// Puts a copy of the effect for this type on the chest and destroys it after three seconds. A type
// without an effect is skipped.
void UIMainChest::PlayParticles(ChestTypeEnum type) {
    constexpr float life = 3;
    const engine::SceneObject* const original = chest3Ddata->GetParticles(type);
    if (!original) return;
    engine::SceneObject& particles = engine::Instantiate(original, this);
    engine::CallLater(
        &particles, life, [&particles] { engine::Destroy(&particles); }, true);
}

engine::Color UIMainChest::FindColor(ChestTypeEnum type) const {
    const auto* entry = chest3Ddata->GetData(type);
    // A type that has no entry in the table is painted white.
    return entry ? entry->color : engine::white;
}

void UIMainChest::Paint(const engine::Color& color) {
    for (const auto& part : chestRenderers) part->SetColor(color);
}

// Removes the highlight of the chest, which would otherwise lock the interface for good.
void UIMainChest::OnDestroyed() {
    // With no sequence running, a highlight on the screen may belong to something else, so it is
    // left alone.
    if (!switchSequence.IsActive()) return;
    switchSequence.Kill();
    if (const auto stack = ui::UIControlStack::GetActive()) stack->HideHint();
}

}  // namespace widgets
