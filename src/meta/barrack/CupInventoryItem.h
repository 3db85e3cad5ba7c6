#pragma once

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "engine/tweens/Tween.h"
#include "foundation/tables/NamedTables.h"
#include "net/cups/Cup.h"

namespace meta {

// A cup in the barrack: a trophy with the player's progress towards it, grey until they have won it.
class CupInventoryItem : public engine::RectComponent {
public:
    static constexpr float InitSize = 240;

    void Init(const net::Cup& value);
    // Shows the cup as not won yet, until ShowNewCup() is called.
    void AwaitNewCup();
    void ShowNewCup(engine::Event<> complete);
    // These two open the screen of a cup. If the cup can't be won yet, they open the current campaign cup.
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

    // A copy of grayMaterial, because a change of the shared material would affect all cups.
    engine::Material ownGray;
    engine::Tween tween;

    ENGINE_CLASS(CupInventoryItem, (engine::RectComponent),
                 (icon, progress, progressText, flashCupFX, cupsActive, grayMaterial, cupName, ShowCupWindow))
};

// The row of cups in the barrack.
class CupContainer : public engine::RectComponent {
public:
    void UpdateData();
    // Shows the cup as not won yet, and ignores updates until ShowNewCup() has finished.
    void PrepareShowNewCup(net::CupNameEnum name);
    void ShowNewCup(net::CupNameEnum name);

    const std::vector<engine::Ref<CupInventoryItem>>& GetItems() const { return inventoryCups; }

    // Accepts updates again, because hiding stops the animation of a new cup.
    void OnDisabled() override { ignoreUpdate = false; }

private:
    CupInventoryItem* Find(net::CupNameEnum name) const;

    std::vector<engine::Ref<CupInventoryItem>> inventoryCups;
    bool ignoreUpdate = false;

    ENGINE_CLASS(CupContainer, (engine::RectComponent), (inventoryCups))
};

}  // namespace meta
