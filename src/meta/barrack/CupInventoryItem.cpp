/*
 * Shows cups with their progress, in grey until they are done, and animates the arrival of a new
 * one. The container refreshes its items from the account's cup manager. PrepareShowNewCup greys
 * the item and sets ignoreUpdate, so that a refresh can't reveal the cup early. ShowNewCup then
 * fades it to color, and the end of the fade lifts the hold and refreshes all items.
 */
#include "meta/barrack/CupInventoryItem.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "base/text/EnumNames.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/cups/CupManager.h"
#include "widgets/INavigation.h"

namespace meta {

ENGINE_TYPE(CupInventoryItem);
ENGINE_TYPE(CupContainer);

namespace {

// A shader parameter: 1 draws the cup in grey, 0 in full color.
const int Lerp = engine::GetNameId("_Lerp");

// Rounds down, so that only a complete cup shows 100%.
int32_t RoundProgress(float percentage) {
    // The tolerance absorbs float error: 99.99995 counts as 100, while 99.6 shows as 99.
    constexpr float whole = 100, tolerance = 0.0001f;
    return static_cast<int32_t>(percentage >= whole - tolerance ? whole : std::floor(percentage));
}

}  // namespace

// Each item fades its own copy, so the shared material and the other items stay unchanged.
void CupInventoryItem::OnCreated() { ownGray.CopyFrom(*grayMaterial); }

void CupInventoryItem::Init(const net::Cup& cup) {
    cupName = cup.CupName;
    progressText->SetText(fmt::format("{}%", RoundProgress(cup.ProgressPercentage())));
    progress->SetFillAmount(cup.NormalizedProgress());
    progressText->GetSceneObject().SetActive(cup.IsActive());
    progress->GetSceneObject().SetActive(cup.IsActive());
    // An earlier fade may have left this at 0.
    ownGray.SetFloat(Lerp, 1);
    icon->SetMaterial(cup.IsDone() ? nullptr : &ownGray);
    icon->SetSprite(cupsActive->GetSprite(base::EnumName(cupName)));
}

void CupInventoryItem::AwaitNewCup() {
    progressText->GetSceneObject().SetActive(false);
    progress->GetSceneObject().SetActive(false);
    ownGray.SetFloat(Lerp, 1);
    icon->SetMaterial(&ownGray);
}

void CupInventoryItem::ShowNewCup(engine::Event<> complete) {
    constexpr float seconds = 0.7f;
    // Stops a fade still running, so that two don't drive the same parameter.
    tween.Kill();
    flashCupFX->SetActive(true);
    AwaitNewCup();
    tween = engine::TweenFloat(&ownGray, Lerp, 0, seconds)
                .SetEase(engine::Ease::Linear)
                .OnComplete(this, [this, complete = std::move(complete)] {
                    // The callback may call Init, which sets the material again, so the grey one
                    // is removed after it.
                    complete();
                    icon->SetMaterial(nullptr);
                });
}

void CupInventoryItem::OnDisabled() {
    flashCupFX->SetActive(false);
    tween.Kill();
}

void CupInventoryItem::ShowCupWindow() { ShowCapWindow(cupName); }

void CupInventoryItem::ShowCapWindow(net::CupNameEnum name) {
    const auto navigation = foundation::ObjectExtensions::Find<widgets::INavigation>();
    if (!net::Account::Instance || !navigation) return;
    net::CupManager& cups = *net::Account::Instance->cupManager;
    const net::Cup& cup = cups.GetCup(name);
    // A cup that is neither active nor done is replaced by the last campaign cup.
    navigation->ShowCapWindow(cup.IsActive() || cup.IsDone() ? cup : cups.GetLastCampaignCup());
}

void CupInventoryItem::SetPosition(float x) {
    GetRect().SetAnchoredPosition({x, GetRect().GetAnchoredPosition().y});
}

void CupInventoryItem::Layout(float width, float maxScale) {
    GetRect().SetSize(0, width);
    // Never shrinks below the original scale. maxScale must be at least 1, as std::clamp requires
    // ordered bounds.
    GetRect().SetLocalScale(glm::vec3(std::clamp(width / InitSize, 1.0f, maxScale)));
}

// Needs net::Account::Instance to be set when there are items to refresh.
void CupContainer::UpdateData() {
    if (ignoreUpdate) return;
    for (const auto& item : inventoryCups)
        item->Init(net::Account::Instance->cupManager->GetCup(item->CupName()));
}

CupInventoryItem* CupContainer::Find(net::CupNameEnum name) const {
    const auto found =
        std::ranges::find(inventoryCups, name, [](const auto& item) { return item->CupName(); });
    return found == inventoryCups.end() ? nullptr : found->Get();
}

void CupContainer::PrepareShowNewCup(net::CupNameEnum name) {
    ignoreUpdate = true;
    if (CupInventoryItem* const item = Find(name)) item->AwaitNewCup();
}

void CupContainer::ShowNewCup(net::CupNameEnum name) {
    CupInventoryItem* const item = Find(name);
    // Holds updates only if there is an item to animate; otherwise this releases the hold from
    // PrepareShowNewCup.
    ignoreUpdate = item;
    if (item)
        item->ShowNewCup({this, [this] {
                              // Must come before UpdateData, which would otherwise return at once.
                              ignoreUpdate = false;
                              UpdateData();
                          }});
}

}  // namespace meta
