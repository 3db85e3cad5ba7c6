#pragma once

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "widgets/rewards/ItemTypeEnum.h"

namespace widgets {

// An amount in a row of rewards. If it is inactive, it takes no room.
class RewardSimple : public engine::RectComponent {
public:
    void InitializeItem(bool active, const std::string& value);

    ItemTypeEnum ItemType() const { return _type; }
    engine::Text& Text() const { return *text; }
    engine::Image& Icon() const { return *icon; }

private:
    ItemTypeEnum _type{};
    engine::Ref<engine::SceneObject> content;
    engine::Ref<engine::Text> text;
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::SceneObject> emptyForLayoutGroup;  // the gap beside it

    ENGINE_CLASS(RewardSimple, (engine::RectComponent), (_type, content, text, icon, emptyForLayoutGroup))
};

class RewardSimpleContainer : public engine::Component {
public:
    // Returns the first item of this type, or null.
    RewardSimple* GetItem(ItemTypeEnum type) const;

private:
    std::vector<engine::Ref<RewardSimple>> list;

    ENGINE_CLASS(RewardSimpleContainer, (engine::Component), (list))
};

}  // namespace widgets
