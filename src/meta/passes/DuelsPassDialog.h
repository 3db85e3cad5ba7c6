#pragma once

#include "meta/passes/BasePassDialog.h"
#include "meta/passes/DuelsPassItem.h"

namespace meta {

// The rewards for the rating in duels.
class DuelsPassDialog : public BasePassDialog {
public:
    void OnStart() override;
    void OnDestroyed() override;

private:
    int GetValue() const override;
    void CreateItems() override;
    const BasePassItem* FindActualItem() const override;

    void FollowPass() { UpdateItems(true); }
    void FollowDuels();

    engine::Ref<DuelsPassItem> itemChestPrefab, itemResourcesPrefab;

    ENGINE_CLASS(DuelsPassDialog, (BasePassDialog), (itemChestPrefab, itemResourcesPrefab))
};

}  // namespace meta
