#pragma once

#include "engine/canvas/RawImage.h"
#include "meta/store/PaymentDialog.h"

namespace meta {

// Pays through its bank.
class SBPButtonBank : public engine::RectComponent {
public:
    void Init(BankInfo newBank, std::shared_ptr<net::StoreItem> item, engine::Event<> newHide);
    void OnClick();
    const BankInfo& GetBank() const { return bank; }

private:
    engine::Ref<engine::RawImage> icon;
    engine::Ref<engine::Text> bankName;
    // Shown without a logo.
    engine::Ref<engine::SceneObject> bankDefaultTexture;
    std::shared_ptr<net::StoreItem> storeItem;
    BankInfo bank;
    engine::Event<> hide;

    ENGINE_CLASS(SBPButtonBank, (engine::RectComponent), (icon, bankName, bankDefaultTexture, OnClick))
};

// Through which bank a fast payment goes.
class SBPDialog : public SlidingSheet {
public:
    static void UpdateBanks(std::vector<BankInfo> list) { banks = std::move(list); }
    static bool HasBanks() { return !banks.empty(); }

    // One bank alone is chosen at once. Tells when the list is there, and when a bank was chosen.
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
