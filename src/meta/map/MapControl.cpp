/*
 * Connects the campaign window with the map behind it. Enabling and disabling the window shows and
 * hides the map's object, and a change of size is passed on to it. The strip of bosses is
 * refreshed with the window's data and on each change of the tutorial's state, while the window is
 * enabled. These steps are skipped if MapExpander::Instance is null.
 */
#include "meta/map/MapControl.h"

#include <algorithm>

#include "engine/types/DefineType.h"
#include "meta/map/AdventureControl.h"
#include "meta/map/MapExpander.h"
#include "net/account/Account.h"
#include "net/tutorial/TutorialManager.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/dialogs/UIControlStack.h"

namespace meta {

ENGINE_TYPE(MapControl);

void MapControl::OnEnabled() {
    constexpr float wait = 0.5f;
    BaseView::OnEnabled();
    net::TutorialManager::eventStateChanged.Add<&MapControl::UpdateBossesRoadmap>(this);
    if (MapExpander::Instance) MapExpander::Instance->GetSceneObject().SetActive(true);
    closeButtonTween->GetSceneObject().SetActive(false);
    // Set before Show, so that the delay applies to this appearance.
    closeButtonTween->showDelay = wait;
    closeButtonTween->Show(true);
}

void MapControl::OnDisabled() {
    net::TutorialManager::eventStateChanged.Remove<&MapControl::UpdateBossesRoadmap>(this);
    if (MapExpander::Instance) MapExpander::Instance->GetSceneObject().SetActive(false);
    BaseView::OnDisabled();
}

void MapControl::OnRectSizeChanged() {
    if (MapExpander::Instance) MapExpander::Instance->UpdateSize();
}

void MapControl::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    UpdateBossesRoadmap();
    // Only switches the button on. HeroButton hides itself when there is no such tower or a
    // tutorial is active.
    if (net::Account::Instance->campaign->GetFirstLockedHeroTower() &&
        !net::TutorialManager::IsTutorialActive())
        heroButton->SetActive(true);
}

// Compares the vertical extent alone. In a view from 100 to 900, an item from 850 to 920 doesn't
// count as shown, but one that sticks out sideways does.
bool MapControl::Shows(const BaseMapItem& item) const {
    const engine::Rect view = ui::RectTransformExtension::GetScreenRectWithPadding(GetRect());
    const engine::Rect place = item.ScreenRect();
    return place.y >= view.y && place.GetTop() <= view.GetTop();
}

void MapControl::ClickShowAdventure() {
    ui::UIControlStack::GetActive()->Create<AdventureControl>(ui::DialogMode::Popup);
}

namespace {

// Returns the bosses that the strip has room for, with the next one in their middle if possible.
std::vector<BossRoadmapThumbnailModel> FindNearest(const std::vector<BossRoadmapThumbnailModel>& bosses) {
    constexpr std::ptrdiff_t room = 5;
    const auto next = std::ranges::find(bosses, BossRoadmapThumbnailModel::BossState::Next,
                                        &BossRoadmapThumbnailModel::state);
    const std::ptrdiff_t last = std::max<std::ptrdiff_t>(std::ssize(bosses) - room, 0);
    // Of 12 bosses with the next one at index 6, the strip shows 4 to 8. At index 1 the start is
    // raised from -1 to 0, and at index 11 it is lowered from 9 to 7. Without a next boss, the
    // search yields the end of the list and the last five are shown.
    const auto first = bosses.begin() + std::clamp<std::ptrdiff_t>(next - bosses.begin() - room / 2, 0, last);
    // A list with fewer than five bosses is returned whole.
    return {first, first + std::min(room, std::ssize(bosses))};
}

}  // namespace

void MapControl::UpdateBossesRoadmap() {
    if (!MapExpander::Instance) return;
    bossRoadmap->Populate({FindNearest(MapExpander::Instance->GetBossesRoadmap())});
    // Reads the model that was filled just above, so the order matters. An empty strip is hidden,
    // as it is during a tutorial.
    bossRoadmap->GetSceneObject().SetActive(!bossRoadmap->GetModel().list.empty() &&
                                            !net::TutorialManager::IsTutorialActive());
}

}  // namespace meta
