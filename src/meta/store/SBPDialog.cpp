/*
 * Builds one button per bank from the static list, then shows them together once their logos are
 * settled. A chosen bank opens the payment, closes this dialog and raises the caller's hide event.
 * SBPDialog::UpdateBanks must have run before Init.
 */
#include "meta/store/SBPDialog.h"

#include <algorithm>

#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(SBPButtonBank);
ENGINE_TYPE(SBPDialog);

void SBPButtonBank::Init(BankInfo newBank, std::shared_ptr<net::StoreItem> item, engine::Event<> newHide) {
    // Store the bank first, because the callback below reads the texture from this member.
    bank = std::move(newBank);
    storeItem = std::move(item);
    hide = std::move(newHide);
    bankName->SetText(bank.Name);
    bank.DownloadLogo(*this, [this] {
        icon->SetTexture(bank.Texture.get());
        icon->GetSceneObject().SetActive(bank.Texture != nullptr);
        bankDefaultTexture->SetActive(!bank.Texture);
    });
}

void SBPButtonBank::OnClick() {
    bank.MarkBankUsed();
    storeItem->UPay(net::UKassaMode::sbp, bank.Id);
    hide();
}

void SBPDialog::Init(std::shared_ptr<net::StoreItem> storeItem, engine::Event<> onShow,
                     engine::Event<> hide) {
    PrepareToSlide();
    // A tap beside the list can't close it until it has slid in.
    hitBoxBack->SetInteractable(false);
    for (const BankInfo& bank : banks) {
        SBPButtonBank& button = engine::Instantiate(buttonTemplate, container);
        button.Init(bank, storeItem, {this, [this, hide] {
                                          Hide(false);
                                          hide();
                                      }});
        buttons.emplace_back(&button);
    }
    // With a single bank onShow isn't raised; the caller hears only the hide event.
    if (buttons.size() == 1) return buttons.front()->OnClick();
    engine::StartRoutine(*this, AwaitLogos(std::move(onShow)));
}

engine::Routine SBPDialog::AwaitLogos(engine::Event<> onShow) {
    constexpr double longestWait = 3;
    // Wait three real seconds at most for slow logos. If no button is waiting, the list can appear
    // without using up that time.
    const double end = engine::Engine::Get().time.realSeconds + longestWait;
    co_await engine::Until([this, end] {
        return engine::Engine::Get().time.realSeconds > end ||
               std::ranges::none_of(buttons,
                                    [](const auto& button) { return button->GetBank().IsWaitingForLogo(); });
    });
    SlideIn();
    hitBoxBack->SetInteractable(true);
    onShow();
}

}  // namespace meta
