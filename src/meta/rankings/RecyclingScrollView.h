#pragma once

#include "engine/scroll/RecyclingList.h"
#include "meta/rankings/LeaderboardBaseItem.h"

namespace meta {

// A ranking of any length. AttachmentHeader keeps the player's own row in sight.
class RecyclingScrollView : public engine::RecyclingList {
public:
    // logoTemplate is the template of the logo with which some lists begin.
    void Init(LeaderboardBaseItem& itemTemplate, LeaderboardBaseItem* logoTemplate = nullptr);
    void UpdateModel(net::ContainerData model);
    const net::ContainerData& GetModel() const { return model; }

    // Shows or hides the content of the player's own row, if that is in view.
    void SetVisibleMyItemInList(bool isVisible);

protected:
    std::unique_ptr<engine::RowHolder> CreateViewsHolder(int index) override;
    void UpdateViewsHolder(engine::RowHolder& holder) override;
    bool IsRecyclable(const engine::RowHolder& holder, int index) const override;
    float UpdateItemSizeOnTwinPass(engine::RowHolder& holder) override;

private:
    engine::Ref<LeaderboardBaseItem> itemTemplate, itemLogoTemplate;
    net::ContainerData model;

    ENGINE_CLASS(RecyclingScrollView, (engine::RecyclingList))
};

}  // namespace meta
