/*
 * Fills the card from the account's DuelsManager. The base refresh comes first and lets
 * ToggleModes choose between the league's objects and the cover; the texts, sprites and timer are
 * then written even if the duels are locked.
 */
#include "shell/main/ModeItemDuels.h"

#include "base/text/EnumNames.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/account/Activities.h"
#include "net/duels/DuelsManager.h"
#include "widgets/LevelLock.h"

using net::Activities, net::DuelsManager;

namespace shell {

ENGINE_TYPE(ModeItemDuels);

void ModeItemDuels::OnCreated() { Follow(DuelsManager::EventUpdated); }

void ModeItemDuels::OnUpdateData(bool animated) {
    ModeItemBase::OnUpdateData(animated);
    const DuelsManager& duels = *net::Account::Instance->duelsManager;
    // A league without sprites leaves the previous ones in place.
    if (const auto* const sprites = leagueSprites->GetData(duels.League())) {
        leagueBack->SetSprite(sprites->back.Get());
        leagueControl->SetLeague(*sprites);
    }
    ratingText->SetText(std::to_string(duels.rating));
    resetTimer->SetTargetTime(duels.nextResetTime, animated);
    // The name of the enum value completes the key, so renaming a league in the code also changes
    // the translation it needs.
    const std::string league(base::EnumName(duels.League()));
    Write(*leagueText, engine::Engine::Get().localization.Translate("LEAGUE_NUM/" + league));
    Write(*level, widgets::LevelLock::Describe(Activities::DuelsLockValue));
}

void ModeItemDuels::ToggleModes() {
    const bool isLocked = Activities::IsDuelsLocked();
    leagueBack->GetSceneObject().SetActive(!isLocked);
    leagueText->GetSceneObject().GetParent()->SetActive(!isLocked);
    leagueControl->GetSceneObject().SetActive(!isLocked);
    resetTimer->GetSceneObject().SetActive(!isLocked);
    diableObject->SetActive(isLocked);
}

}  // namespace shell
