/*
 * Shows the squad and stars of a replay and starts it on a tap. The tap fetches the replay through
 * the broker, and Play runs when the answer arrives. ShowSquad is a free function because the tips
 * dialogs fill their hero lists with it too.
 */
#include "battle_ui/replays/ReplayListItem.h"

#include "battle/characters/EntityConfig.h"
#include "engine/types/DefineType.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/lists/TransformUtils.h"

using ui::ScreenLoad;

namespace battle_ui {

ENGINE_TYPE(ReplayListItem);

void ShowSquad(const battle::Configs& squad, const UICharacterCard& cardTemplate,
               engine::SceneObject& container) {
    ui::TransformUtils::RemoveChildren(container);
    for (const auto& config : squad) {
        if (!battle::HeroUtils::IsHero(*config)) continue;
        UICharacterCard& card = engine::Instantiate(&cardTemplate, &container);
        card.Init(config, true, nullptr);
        card.SetActiveForEffect(false);
    }
}

void ReplayListItem::UpdateData(std::shared_ptr<battle::ReplayInfo> replay) {
    replayInfo = std::move(replay);
    ShowSquad(replayInfo->heroesConfigs, *cardTemplate, *charactersContainer);
    // With 2 stars, the objects at index 0 and 1 are switched on and the rest off.
    for (size_t i = 0; i < stars.size(); i++)
        stars[i]->SetActive(replayInfo->stars > static_cast<int32_t>(i));
}

void ReplayListItem::UIShowClick() {
    // Further taps are ignored while a request is running; Play clears the flag.
    if (std::exchange(requestProcess, true)) return;
    ScreenLoad::ShowNow(true);
    networkBroker->GetReplay(replayInfo, {this, [this] { Play(); }});
}

void ReplayListItem::Play() {
    requestProcess = false;
    // Without a loaded replay the loading screen is removed, and the player can tap again.
    if (!replayInfo->replay) return ScreenLoad::HideNow();
    replayInfo->questID = gamePlayer->GetQuestID();
    gamePlayer->StartReplay(replayInfo);
}

}  // namespace battle_ui
