#pragma once

#include <array>
#include <string>
#include <string_view>

#include "battle/stepping/SimulationEvents.h"
#include "battle_ui/notices/Container.h"
#include "engine/graphics/SpriteAtlas.h"
#include "foundation/tables/UnitItemSprites.h"

namespace battle_ui {

// The notices in the corners of the battle screen: what is cast, which boosters work, who can't cast.
class ManagerGameEventNotification : public engine::RectComponent {
public:
    // The power is a percentage.
    GameNotificationData CreateDataAbility(TypePosition position, std::string_view name, int32_t power) const;
    GameNotificationData CreateDataGlobalAbility(TypePosition position, battle::GlobalAbilityEnum ability,
                                                 float duration) const;
    // typeState, for example "STUNNED", selects the text and the picture.
    GameNotificationData CreateDataStateHero(TypePosition position, battle::HeroEnum heroType, float duration,
                                             std::string_view typeState) const;
    GameNotificationData CreateDataTalents(TypePosition position, battle::TalentsEnum talent,
                                           int32_t quality) const;

    void CreateItemAndPush(const GameNotificationData& data);
    // Null if there is no template for this type.
    GameEventNotification* CreateItem(const GameNotificationData& data);
    void PushItem(const GameNotificationData& data, GameEventNotification& item);
    static std::string GetPath(NotificationType type, bool isLeft);

    // These count the notices in all corners, or in one.
    int GetCount() const;
    int GetActiveCount() const;
    int GetCount(TypePosition position) const { return GetContainer(position).GetCount(); }
    int GetActiveCount(TypePosition position) const { return GetContainer(position).GetActiveCount(); }
    Cell* GetActiveCell(std::string_view id, TypePosition position) const {
        return GetContainer(position).GetActiveCell(id);
    }
    // Searches all corners, in the order of TypePosition.
    Cell* GetFirstActiveCell(std::string_view id) const;

    void OnCreated() override;

private:
    std::array<const Container*, 4> GetContainers() const;
    const Container& GetContainer(TypePosition position) const {
        return *GetContainers()[static_cast<size_t>(position)];
    }

    engine::Ref<Container> leftTop, leftBottom, rightTop, rightBottom;
    engine::Ref<foundation::UnitItemSprites> unitItemSprites;
    // Pictures by the names of boosters, states and talents.
    engine::Ref<engine::SpriteAtlas> spriteAtlas, typeStateSpriteAtlas, talentsSpriteAtlas;

    ENGINE_CLASS(ManagerGameEventNotification, (engine::RectComponent),
                 (leftTop, leftBottom, rightTop, rightBottom, unitItemSprites, spriteAtlas,
                  typeStateSpriteAtlas, talentsSpriteAtlas))
};

}  // namespace battle_ui
