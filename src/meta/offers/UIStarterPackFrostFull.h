#pragma once

#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITimer.h"

namespace meta {

// Presents the Frost Mage's pack on one page and explains it on the other. Nothing can be bought here.
class UIStarterPackFrostFull : public ui::UIControl {
public:
    enum class TypePage { Main, Info };
    BOOST_DESCRIBE_NESTED_ENUM(TypePage, Main, Info)

    void SetWindow(bool isNewHero, const std::string& price);
    void SetPage(TypePage page);

    void OnStart() override;

private:
    engine::Ref<engine::SceneObject> mainPage, infoPage;
    engine::Ref<engine::Text> textPrice;
    engine::Ref<ui::UITimer> timer;
    engine::Ref<ui::UIButton> buttonClose, buttonInfo, buttonOk, buttonBack;
    std::vector<engine::Ref<engine::SceneObject>> objectsNewHeroIceMagic;

    ENGINE_CLASS(UIStarterPackFrostFull, (ui::UIControl),
                 (mainPage, infoPage, textPrice, timer, buttonClose, buttonInfo, buttonOk, buttonBack,
                  objectsNewHeroIceMagic))
};

}  // namespace meta
