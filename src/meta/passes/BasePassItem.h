#pragma once

#include <string>

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "foundation/tables/SpriteTables.h"

namespace meta {

// A step of a pass. It keeps only its place in the account's list: that may be another one at the next look.
class BasePassItem : public engine::RectComponent {
public:
    void InitData(int stepIndex);

    virtual void UpdateView() {}
    // What it needs, as a number and as the player reads it.
    virtual int GetValue() const { return 0; }
    virtual std::string GetLabel() const { return std::to_string(GetValue()); }

    // It was drawn, and may have changed what matters most.
    engine::Event<> EventUpdate;

protected:
    int Index() const { return index; }

private:
    int index = 0;

    ENGINE_CLASS(BasePassItem, (engine::RectComponent))
};

// A chest on a step, which tells what may be in it.
class PassChest : public engine::RectComponent {
public:
    void UpdateData(foundation::ChestTypeEnum type);
    void ClickItem();

private:
    engine::Ref<foundation::ChestsSprites> chestsSprites;
    engine::Ref<engine::Image> chestImage;
    engine::Ref<engine::Text> title;
    foundation::ChestTypeEnum chestType{};

    ENGINE_CLASS(PassChest, (engine::RectComponent), (chestsSprites, chestImage, title, ClickItem))
};

}  // namespace meta
