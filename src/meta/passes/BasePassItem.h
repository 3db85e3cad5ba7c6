#pragma once

#include <string>

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "foundation/tables/SpriteTables.h"

namespace meta {

// A step of a pass. Stores only an index, because the account may replace the step's data at any time.
class BasePassItem : public engine::RectComponent {
public:
    void InitData(int stepIndex);

    virtual void UpdateView() {}
    // The value that the step requires, as a number and as text.
    virtual int GetValue() const { return 0; }
    virtual std::string GetLabel() const { return std::to_string(GetValue()); }

    // Raised when the step has been redrawn.
    engine::Event<> EventUpdate;

protected:
    int Index() const { return index; }

private:
    int index = 0;

    ENGINE_CLASS(BasePassItem, (engine::RectComponent))
};

// A chest on a step. A tap shows what the chest may contain.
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
