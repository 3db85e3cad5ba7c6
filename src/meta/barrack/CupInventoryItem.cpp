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

// Only what is complete shows 100.
int32_t RoundProgress(float percentage) {
    constexpr float whole = 100, tolerance = 0.0001f;
    return static_cast<int32_t>(percentage >= whole - tolerance ? whole : std::floor(percentage));
}

}  // namespace

void CupInventoryItem::OnCreated() { ownGray.CopyFrom(*grayMaterial); }

void CupInventoryItem::Init(const net::Cup& cup) {
    static const int lerp = engine::GetNameId("_Lerp");
    cupName = cup.CupName;
    progressText->SetText(fmt::format("{}%", RoundProgress(cup.ProgressPercentage())));
    progress->SetFillAmount(cup.NormalizedProgress());
    progressText->GetSceneObject().SetActive(cup.IsActive());
    progress->GetSceneObject().SetActive(cup.IsActive());
    ownGray.SetFloat(lerp, 1);
    icon->SetMaterial(cup.IsDone() ? nullptr : &ownGray);
    icon->SetSprite(cupsActive->GetSprite(base::EnumName(cupName)));
}

void CupInventoryItem::ShowNewCup(engine::Event<> complete) {
    static const int lerp = engine::GetNameId("_Lerp");
    constexpr float seconds = 0.7f;
    tween.Kill();
    flashCupFX->SetActive(true);
    progressText->GetSceneObject().SetActive(false);
    progress->GetSceneObject().SetActive(false);
    ownGray.SetFloat(lerp, 1);
    icon->SetMaterial(&ownGray);
    tween = engine::TweenFloat(&ownGray, lerp, 0, seconds)
                .SetEase(engine::Ease::Linear)
                .OnComplete(this, [this, complete = std::move(complete)] {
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
    navigation->ShowCapWindow(cup.IsActive() || cup.IsDone() ? cup : cups.GetLastCampaignCup());
}

void CupInventoryItem::SetPosition(float x) {
    GetRect().SetAnchoredPosition({x, GetRect().GetAnchoredPosition().y});
}

void CupInventoryItem::Layout(float width, float maxScale) {
    GetRect().SetSize(0, width);
    GetRect().SetLocalScale(glm::vec3(std::clamp(width / InitSize, 1.0f, maxScale)));
}

void CupContainer::UpdateData() {
    if (ignoreUpdate) return;
    for (const auto& item : inventoryCups)
        item->Init(net::Account::Instance->cupManager->GetCup(item->CupName()));
}

void CupContainer::ShowNewCup(net::CupNameEnum name) {
    const auto found =
        std::ranges::find(inventoryCups, name, [](const auto& item) { return item->CupName(); });
    ignoreUpdate = found != inventoryCups.end();
    if (!ignoreUpdate) return;
    (*found)->ShowNewCup({this, [this] {
                              ignoreUpdate = false;
                              UpdateData();
                          }});
}

}  // namespace meta
