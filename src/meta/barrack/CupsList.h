#pragma once

#include "engine/canvas/Image.h"
#include "engine/text/LocalizedText.h"
#include "engine/text/Text.h"
#include "foundation/tables/NamedTables.h"
#include "net/account/ProfileFullInfo.h"
#include "ui/figures/AvatarImage.h"

namespace meta {

// A cup in a profile, and how often the player has won it.
class CupItem : public engine::RectComponent {
public:
    net::CupNameEnum CupName() const { return cupName; }
    // Pass null if the player doesn't have the cup.
    void UpdateData(const net::ICup* cup);
    void UpdateActive(bool isActive);

    void OnCreated() override;

private:
    engine::Ref<foundation::NamedSprites> cupsSprites;
    std::vector<engine::Ref<engine::Image>> pictures;
    engine::Ref<ui::AvatarImage> face;
    engine::Ref<engine::LocalizedText> title;
    engine::Ref<engine::SceneObject> activeObject, inactiveObject, counterObject;
    engine::Ref<engine::Text> nameActiveText, counterText;
    net::CupNameEnum cupName{};

    ENGINE_CLASS(CupItem, (engine::RectComponent),
                 (cupsSprites, pictures, face, title, activeObject, inactiveObject, counterObject,
                  nameActiveText, counterText, cupName))
};

class CupsList : public engine::RectComponent {
public:
    void SetMyCups();
    void SetOthersCups(const net::ProfileFullInfo& profile);

private:
    std::vector<engine::Ref<CupItem>> cupsItems;

    ENGINE_CLASS(CupsList, (engine::RectComponent), (cupsItems))
};

// Shows the child that is named after the cup, and hides the others.
class Cups : public engine::Component {
public:
    void SetCup(net::CupNameEnum name);

private:
    ENGINE_CLASS(Cups, (engine::Component))
};

}  // namespace meta
