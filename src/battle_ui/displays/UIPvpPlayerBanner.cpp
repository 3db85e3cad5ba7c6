/*
 * Fills a duel banner from a PvpPlayer and keeps its health bar in step with the battle. OnCreated
 * subscribes to damage, SetData sets up the whole banner, and HandleCharacterDamaged later updates
 * just the bar. Both look up the gold hero by the player's id in the current frame, so no hero is
 * kept between calls.
 */
#include "battle_ui/displays/UIPvpPlayerBanner.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/types/DefineType.h"
#include "foundation/FontLoader.h"

namespace battle_ui {

ENGINE_TYPE(UIPvpPlayerBanner);

// Rounds the lost share down, and so the remaining share up: 1 of 3 loses 200 / 3 = 66 and gives
// 34. A loss below one percent, such as 999 of 1000, gives 99.
int64_t UIPvpPlayerBanner::ProgressPercent(int64_t amount, int64_t maximum) {
    if (amount == 0 || maximum == 0) return 0;
    if (amount == maximum) return 100;
    const int64_t lost = (maximum - amount) * 100 / maximum;
    return lost == 0 ? 99 : 100 - lost;
}

void UIPvpPlayerBanner::OnCreated() {
    // Injection comes first, because the subscription below needs globalEvents.
    foundation::ObjectExtensions::Inject(*this);
    hub.Add<&UIPvpPlayerBanner::HandleCharacterDamaged>(globalEvents->CharacterDamaged, this);
}

void UIPvpPlayerBanner::SetData(const battle::PvpPlayer& side) {
    player = side;
    nicknameText->SetText(player.name);
    if (const auto* fonts = foundation::FontLoader::Instance())
        nicknameText->SetMaterial(fonts->GetMaterialForList(player.colorIndex));
    powerValue->SetText(std::to_string(player.power));
    cupImage->SetAvatar(player.avatar);

    progress->SetTextFormatFunction(
        [](int64_t amount, int64_t maximum) { return fmt::format("{}%", ProgressPercent(amount, maximum)); });
    // Without a gold hero in the frame, the bar is full.
    int64_t full = 100, current = 100;
    if (const auto hero = game->CurrentFrame->GetGoldHero(player.id)) {
        // The maximum is kept at 0 or more, because std::clamp needs an upper bound that isn't
        // below the lower one.
        full = std::max<int64_t>(hero->HealthComponent.MaxHealthAmount.RawValue, 0);
        current = std::clamp<int64_t>(hero->HealthComponent.HealthAmount().RawValue, 0, full);
    }
    progress->Init(current, full);
    PowerBarTween->Toggle(!game->GamePlaying, false);
    HpBarTween->Toggle(game->GamePlaying, false);
}

void UIPvpPlayerBanner::HandleCharacterDamaged(battle::DamageBlock damageBlock) {
    const auto hero = game->CurrentFrame->GetGoldHero(player.id);
    if (!hero || hero->entity.entityRef != damageBlock.targetRef) return;
    const int64_t health = hero->HealthComponent.HealthAmount().RawValue;
    const int64_t full = hero->HealthComponent.MaxHealthAmount.RawValue;
    if (health != progress->GetCurrentValue() || full != progress->GetFullValue())
        progress->UpdateProgressInstant(health, full, true);
}

void UIPvpPlayerBanner::OnUIClick() {
    if (!IsFighting()) uiBroker->ShowProfileDialog(*this, player.serverID);
}

}  // namespace battle_ui
