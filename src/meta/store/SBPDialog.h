#pragma once

#include "engine/canvas/RawImage.h"
#include "meta/store/PaymentDialog.h"

namespace meta {

// The button of a bank. A tap opens the payment there.
class SBPButtonBank : public engine::RectComponent {
public:
    void Init(BankInfo newBank, std::shared_ptr<net::StoreItem> item, engine::Event<> newHide);
    void OnClick();
    const BankInfo& GetBank() const { return bank; }

private:
    engine::Ref<engine::RawImage> icon;
    engine::Ref<engine::Text> bankName;
    // Shown if the bank has no logo.
    engine::Ref<engine::SceneObject> bankDefaultTexture;
    std::shared_ptr<net::StoreItem> storeItem;
    BankInfo bank;
    engine::Event<> hide;

    ENGINE_CLASS(SBPButtonBank, (engine::RectComponent), (icon, bankName, bankDefaultTexture, OnClick))
};

// The list of banks for a fast payment.
class SBPDialog : public SlidingSheet {
public:
    static void UpdateBanks(std::vector<BankInfo> list) { banks = std::move(list); }
    static bool HasBanks() { return !banks.empty(); }

    // Raises onShow when the list appears, and "hide" when a bank is chosen. If there is only one bank, it is
    // chosen without showing the list.
    void Init(std::shared_ptr<net::StoreItem> storeItem, engine::Event<> onShow, engine::Event<> hide);

private:
    engine::Routine AwaitLogos(engine::Event<> onShow);

    static inline std::vector<BankInfo> banks;

    engine::Ref<SBPButtonBank> buttonTemplate;
    engine::Ref<engine::RectTransform> container;
    // A tap beside the list closes it.
    engine::Ref<ui::UIButton> hitBoxBack;
    std::vector<engine::Ref<SBPButtonBank>> buttons;

    ENGINE_CLASS(SBPDialog, (SlidingSheet), (buttonTemplate, container, hitBoxBack))
};

}  // namespace meta
