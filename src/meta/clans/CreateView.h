/*
 * Turns the player's entries into a request for a new clan: typing keeps the look of the button
 * current, and a tap checks everything before sending.
 */
#pragma once

#include "engine/text/InputField.h"
#include "meta/clans/ClanEmblemControl.h"
#include "widgets/BaseView.h"

namespace meta {

// The page on which a player founds a clan.
class CreateView : public widgets::BaseView {
public:
    void ClickCreate();
    void OnClickChangeEmblem();

    void OnStart() override;

protected:
    void OnUpdateData(bool animated) override;

private:
    void CheckName();
    // Relies on ClickCreate() having checked the account, the clan rules and the price.
    void Found();

    engine::Ref<engine::Text> priceText;
    engine::Ref<engine::InputField> nameInput, titleInput;
    // Lies on createButtonImage while the name is blank.
    engine::Ref<engine::Material> grayMaterial;
    engine::Ref<engine::Image> createButtonImage;
    engine::Ref<ClanEmblemControl> emblemControl;

    ENGINE_CLASS(CreateView, (widgets::BaseView),
                 (priceText, nameInput, titleInput, grayMaterial, createButtonImage, emblemControl,
                  ClickCreate, OnClickChangeEmblem))
};

}  // namespace meta
