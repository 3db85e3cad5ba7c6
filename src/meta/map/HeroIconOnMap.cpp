/*
 * Shows the figure of the next hero to unlock among the towers under the clouds. OnStart waits for
 * the account if it isn't there yet, and Bind then subscribes UpdateData to two campaign events
 * and runs it once. UpdateData works out the hero's name, replaces the figure only if that name
 * differs, and hides the container if there is none.
 */
#include "meta/map/HeroIconOnMap.h"

#include "engine/scene/WorldRenderer.h"
#include "engine/types/DefineType.h"
#include "meta/map/MapExpander.h"
#include "meta/map/MapFigures.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/campaign/Campaign.h"

namespace meta {

ENGINE_TYPE(HeroIconOnMap);

namespace {

// Added to the sorting order of the figure, which would lie below the clouds otherwise.
constexpr int overClouds = 40;

}  // namespace

void HeroIconOnMap::OnStart() {
    if (net::Account::Instance) return Bind();
    net::Events::EventAccountInitialized.Add<&HeroIconOnMap::Bind>(this);
}

void HeroIconOnMap::Bind() {
    net::Campaign& campaign = *net::Account::Instance->campaign;
    campaign.eventLastTowerChanged.Add<&HeroIconOnMap::UpdateData>(this);
    campaign.eventForceHeroUnlocked.Add<&HeroIconOnMap::UpdateData>(this);
    UpdateData();
}

void HeroIconOnMap::UpdateData() {
    net::Campaign& campaign = *net::Account::Instance->campaign;
    int32_t first = campaign.LastQuestInCurrentBiom();
    const int32_t end = first + net::Campaign::QUESTS_IN_BIOM;
    // The first towers of the next biome are below the clouds and show their heroes themselves.
    while (first < end && !MapExpander::Instance->IsInClouds(campaign.GetTower(first))) first++;
    const std::string name = campaign.GetHeroUnlockFromTowerRange(first, end);
    // Clearing the reference here lets the last step of this method build the new figure.
    if (currentHeroObject && currentHeroObject->name != name)
        engine::DestroyNow(std::exchange(currentHeroObject, {}));
    container->SetActive(!name.empty());
    if (!name.empty() && !currentHeroObject) ShowFigure(name);
}

void HeroIconOnMap::ShowFigure(const std::string& name) {
    currentHeroObject = &MakeMapFigure(name, container);
    currentHeroObject->GetTransform().SetLocalPosition({0, 0, -1});
    // The offset is added, not assigned, so the parts keep their order among themselves: 3 and 5
    // become 43 and 45. Inactive parts are included because one of them may be switched on below.
    for (auto* const part :
         currentHeroObject->FindComponentsBelow<engine::WorldRenderer>(engine::Look::InactiveToo))
        part->sortingOrder += overClouds;
    if (auto* const frame = currentHeroObject->FindChild("Body/Frame")) frame->SetActive(false);
    if (auto* const frame = currentHeroObject->FindChild("Body/FrameUpsideDown")) frame->SetActive(true);
}

}  // namespace meta
