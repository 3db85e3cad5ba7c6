#pragma once

#include "battle/levels/SurvivalInfo.h"
#include "meta/passes/BasePassDialog.h"

namespace meta {

// A chest on the way of the survival runs. It comes by itself.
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

// Which chests lie on the way.
class SurvivalPassDialog : public BasePassDialog {
private:
    int GetValue() const override;
    void CreateItems() override;
    const BasePassItem* FindActualItem() const override;

    engine::Ref<SurvivalPassItemChest> itemChestPrefab;

    ENGINE_CLASS(SurvivalPassDialog, (BasePassDialog), (itemChestPrefab))
};

}  // namespace meta
