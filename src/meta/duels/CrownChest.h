#pragma once

#include <array>

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "foundation/tables/SpriteTables.h"
#include "meta/duels/ChestItem.h"
#include "net/duels/LeagueInfo.h"
#include "ui/controls/IntAnimatedCounter.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"

namespace net {
class Account;
}

namespace meta {

// A picture of another league's chest. CrownChest has two, so that one fades out while the other fades in.
struct ChestPreview {
    engine::Ref<engine::Image> image;
    engine::Ref<ui::UITween> tween;
};
BOOST_DESCRIBE_STRUCT(ChestPreview, (), (image, tween))

// The chest that the rating from duels fills. Shows a higher league's chest while that league is in view.
class CrownChest : public ui::UIControl {
public:
    void UpdateData(bool animated);
    void ShowLeague(const net::LeagueInfo& league, bool animated);

    // Opens the chest if it is full, otherwise shows what it may contain.
    void ClickOnChest();
    void OpenChest();
    void ClickShowPreviewChestHint();

    // The rating from duels flies to this chest.
    ChestItem& ChestCrownItem() const { return *chestCrownItem; }

    void OnCreated() override;
    void OnDisabled() override;

private:
    bool IsFull() const;
    void Follow();
    void UpdateChest(bool animated);
    void ToggleOwn(bool isShown, bool animated);
    void ShowCount() {
        chestProgressLabelPart1->SetText(std::to_string(chestProgressCounter->GetCurrentValue()));
    }

    engine::Ref<ui::IntAnimatedCounter> chestProgressCounter;
    engine::Ref<engine::Text> chestProgressLabelPart1, chestProgressLabelPart2;
    engine::Ref<ui::UITween> chestProgressTween, fullChestImageObject;
    engine::Ref<foundation::ClipPreset> openButtonShowClip;
    engine::Ref<foundation::ChestsSprites> chestsSprites;
    engine::Ref<engine::Image> chestImage;
    engine::Ref<engine::CanvasGroup> chestCanvasGroup;
    // The player's own chest and everything around it, hidden while the chest of another league is shown.
    std::vector<engine::Ref<ui::UITween>> chestTweens;
    std::vector<ChestPreview> nextChests;
    engine::Ref<engine::RectTransform> chestHintIcon;
    engine::Ref<ChestItem> chestCrownItem;

    net::LeagueInfo previewLeagueInfo;
    size_t cursorPreview = 0;
    bool isOwnShown = true;
    bool request = false;
    std::weak_ptr<net::Account> account;  // whose progress is followed

    ENGINE_CLASS(CrownChest, (ui::UIControl),
                 (chestProgressCounter, chestProgressLabelPart1, chestProgressLabelPart2, chestProgressTween,
                  fullChestImageObject, openButtonShowClip, chestsSprites, chestImage, chestCanvasGroup,
                  chestTweens, nextChests, chestHintIcon, chestCrownItem, ClickOnChest, OpenChest,
                  ClickShowPreviewChestHint))
};

}  // namespace meta
