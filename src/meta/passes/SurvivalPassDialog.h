#pragma once

#include "battle/levels/SurvivalInfo.h"
#include "meta/passes/BasePassDialog.h"

namespace meta {

// A chest for a distance in survival runs. The player opens it on the survival page, not here.
class SurvivalPassItemChest : public BasePassItem {
public:
    void UpdateView() override;
    int GetValue() const override;
    std::string GetLabel() const override { return std::to_string(GetValue()) + "m"; }
    bool IsReached() const;

private:
    engine::Ref<PassChest> chest;
    engine::Ref<engine::SceneObject> iconDone;
    engine::Ref<engine::Text> description;

    ENGINE_CLASS(SurvivalPassItemChest, (BasePassItem), (chest, iconDone, description))
};

// The dialog with all chests for the distance in survival runs.
class SurvivalPassDialog : public BasePassDialog {
private:
    int GetValue() const override;
    void CreateItems() override;
    const BasePassItem* FindActualItem() const override;

    engine::Ref<SurvivalPassItemChest> itemChestPrefab;

    ENGINE_CLASS(SurvivalPassDialog, (BasePassDialog), (itemChestPrefab))
};

}  // namespace meta
