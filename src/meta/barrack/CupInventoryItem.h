#pragma once

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "foundation/tables/NamedTables.h"
#include "net/cups/Cup.h"

namespace meta {

// A cup with how near it is: grey until it is done. A new one turns to full color.
class CupInventoryItem : public engine::RectComponent {
public:
    static constexpr float InitSize = 240;

    void Init(const net::Cup& value);
    // As if it weren't won yet.
    void AwaitNewCup();
    void ShowNewCup(engine::Event<> complete);
    // That of the cup, or of the one that is being played for.
    void ShowCupWindow();
    static void ShowCapWindow(net::CupNameEnum name);

    net::CupNameEnum CupName() const { return cupName; }
    float GetPosition() const { return GetRect().GetAnchoredPosition().x; }
    void SetPosition(float x);
    void Layout(float width, float maxScale);

    void OnCreated() override;
    void OnDisabled() override;

private:
    engine::Ref<engine::Image> icon, progress;
    engine::Ref<engine::Text> progressText;
    engine::Ref<engine::SceneObject> flashCupFX;
    engine::Ref<foundation::NamedSprites> cupsActive;
    engine::Ref<engine::Material> grayMaterial;
    net::CupNameEnum cupName{};

    // Its own, so that it changes alone.
    engine::Material ownGray;
    engine::Tween tween;

    ENGINE_CLASS(CupInventoryItem, (engine::RectComponent),
                 (icon, progress, progressText, flashCupFX, cupsActive, grayMaterial, cupName, ShowCupWindow))
};

// The barrack's row of them.
class CupContainer : public engine::RectComponent {
public:
    void UpdateData();
    // Nothing changes any more until the new cup has arrived.
    void PrepareShowNewCup(net::CupNameEnum name);
    void ShowNewCup(net::CupNameEnum name);

    const std::vector<engine::Ref<CupInventoryItem>>& GetItems() const { return inventoryCups; }

    // However an arrival has ended.
    void OnDisabled() override { ignoreUpdate = false; }

private:
    CupInventoryItem* Find(net::CupNameEnum name) const;

    std::vector<engine::Ref<CupInventoryItem>> inventoryCups;
    bool ignoreUpdate = false;

    ENGINE_CLASS(CupContainer, (engine::RectComponent), (inventoryCups))
};

}  // namespace meta
