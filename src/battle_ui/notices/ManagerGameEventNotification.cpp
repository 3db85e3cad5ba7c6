/*
 * Builds the data of each kind of notice, creates the matching item and hands it to the container
 * of its corner. A caller fills the data with one of the CreateData methods and passes it to
 * CreateItemAndPush, or calls CreateItem and PushItem itself to keep hold of the item. Queries
 * about shown notices go to the four containers, and their results are added up or searched in
 * corner order.
 */
#include "battle_ui/notices/ManagerGameEventNotification.h"

#include <fmt/format.h>

#include "base/text/EnumNames.h"
#include "battle/modes/Constants.h"
#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"
#include "foundation/CommonConstants.h"
#include "foundation/formatting/Terms.h"

using foundation::CommonConstants::GetAbilityColor;

namespace battle_ui {

ENGINE_TYPE(ManagerGameEventNotification);

namespace {

std::string GetPortraitPath(std::string_view hero) { return fmt::format("HeroesCircleIcons/{}", hero); }

}  // namespace

// Loads all templates, so that nothing is loaded during a battle.
void ManagerGameEventNotification::OnCreated() {
    engine::Resources& resources = engine::Engine::Get().resources;
    const auto prepare = [&resources](const std::string& path) {
        // A missing template or portrait is skipped silently here; CreateItem logs a warning when
        // it is really needed.
        if (resources.Has(path)) resources.Load<engine::SceneObject>(path);
    };
    for (const auto type : {NotificationType::ability, NotificationType::globalAbility,
                            NotificationType::stateHero, NotificationType::talent})
        for (const bool isLeft : {true, false}) prepare(GetPath(type, isLeft));
    // The paths are built from the same enum names that CreateDataStateHero stores as Id, so
    // CreateItem asks for the portraits prepared here.
    for (const battle::HeroEnum hero : battle::HeroUtils::AllHeroes())
        prepare(GetPortraitPath(base::EnumName(hero)));
}

GameNotificationData ManagerGameEventNotification::CreateDataAbility(TypePosition position,
                                                                     std::string_view name,
                                                                     int32_t power) const {
    // Time keeps its default of 0, so the item hides its timer. A power of 25 gives the text
    // "25%", and the same number selects the color.
    return {.Type = NotificationType::ability,
            .Position = position,
            .Text = fmt::format("{}%", power),
            .Sprite = unitItemSprites->GetUnitAbilityIcon(name),
            .Color = GetAbilityColor(battle::Constants::GetAbilityIndex(power))};
}

GameNotificationData ManagerGameEventNotification::CreateDataGlobalAbility(TypePosition position,
                                                                           battle::GlobalAbilityEnum ability,
                                                                           float duration) const {
    // The enum name serves both as the end of the text key and as the sprite name, so renaming an
    // enum value breaks both lookups unless texts and atlas follow.
    const std::string name(base::EnumName(ability));
    return {.Type = NotificationType::globalAbility,
            .Position = position,
            .Text = foundation::Terms::Say("EFFECT/" + name),
            .Sprite = spriteAtlas->Find(name),
            .Time = duration,
            .Ability = ability};
}

GameNotificationData ManagerGameEventNotification::CreateDataStateHero(TypePosition position,
                                                                       battle::HeroEnum heroType,
                                                                       float duration,
                                                                       std::string_view typeState) const {
    // Id is the name of the hero, not of the state. It lets GetActiveCell find the notice by hero,
    // and CreateItem builds the portrait path from it. Ability stays empty, so Container::Show
    // doesn't replace an earlier notice of the same hero; a caller that wants one notice per hero
    // has to look for it first.
    return {.Type = NotificationType::stateHero,
            .Position = position,
            .Text = foundation::Terms::Say(fmt::format("HINTS/{}", typeState)),
            .Sprite = typeStateSpriteAtlas->Find(typeState),
            .Time = duration,
            .HeroType = heroType,
            .Id = std::string(base::EnumName(heroType)),
            .CellHeight = 175};
}

GameNotificationData ManagerGameEventNotification::CreateDataTalents(TypePosition position,
                                                                     battle::TalentsEnum talent,
                                                                     int32_t quality) const {
    // Two looks exist: HealthRecoveryTalent has its own, and any other talent gets the text and
    // picture of the free ability chance. The quality affects just the color.
    const bool isRecovery = talent == battle::TalentsEnum::HealthRecoveryTalent;
    return {
        .Type = NotificationType::talent,
        .Position = position,
        .Text = foundation::Terms::Say(isRecovery ? "TALENTS/PassiveResurrectionChance_Cap"
                                                  : "TALENTS/PassiveFreeAbilityChance_Cap"),
        .Sprite = talentsSpriteAtlas->Find(isRecovery ? "HealthRecoveryTalent" : "FreeAbilityChanceTalent"),
        .Color = GetAbilityColor(quality)};
}

std::string ManagerGameEventNotification::GetPath(NotificationType type, bool isLeft) {
    // Indexed by NotificationType, so the order must follow the enum. For globalAbility on the
    // left the index is 1 and the path becomes
    // "GameEventNotification/GameEventNotificationAuraLeft".
    constexpr const char* kinds[] = {"Ability", "Aura", "State", "Talent"};
    return fmt::format("GameEventNotification/GameEventNotification{}{}", kinds[static_cast<size_t>(type)],
                       isLeft ? "Left" : "Right");
}

void ManagerGameEventNotification::CreateItemAndPush(const GameNotificationData& data) {
    // Without a template for the type and side the notice is dropped, and no cell is created.
    if (GameEventNotification* const item = CreateItem(data)) PushItem(data, *item);
}

GameEventNotification* ManagerGameEventNotification::CreateItem(const GameNotificationData& data) {
    engine::Resources& resources = engine::Engine::Get().resources;
    // The unused pointer argument only tells the compiler which T to load, which is why the calls
    // pass a typed null.
    const auto load = [&resources]<class T>(const std::string& path, T*) -> T* {
        if (resources.Has(path)) return resources.Load<T>(path);
        engine::LogWarning("Not Exist: " + path);
        return nullptr;
    };
    const auto* original =
        load(GetPath(data.Type, data.IsLeft()), static_cast<GameEventNotification*>(nullptr));
    if (!original) return nullptr;
    // The item starts out as a child of this manager and isn't in any container until PushItem is
    // called.
    GameEventNotification& item = engine::Instantiate(original, this);
    item.Init(data);
    // Init has to come first: it sets the state sprite on the icon, and ShowPortrait then places
    // the portrait under that icon and disables its image. If the portrait is missing, the icon
    // stays visible.
    if (data.Type == NotificationType::stateHero)
        if (const auto* portrait = load(GetPortraitPath(data.Id), static_cast<engine::SceneObject*>(nullptr)))
            item.ShowPortrait(*portrait);
    return &item;
}

void ManagerGameEventNotification::PushItem(const GameNotificationData& data, GameEventNotification& item) {
    // The order must match TypePosition, whose value is the index: RightTop is 2 and selects the
    // third entry. GetContainers relies on the same order.
    const engine::Ref<Container> corners[] = {leftTop, leftBottom, rightTop, rightBottom};
    corners[static_cast<size_t>(data.Position)]->Show(data, item);
}

std::array<const Container*, 4> ManagerGameEventNotification::GetContainers() const {
    return {leftTop.Get(), leftBottom.Get(), rightTop.Get(), rightBottom.Get()};
}

// Includes notices that are fading out, because they stay in their container until they complete;
// GetActiveCount leaves them out.
int ManagerGameEventNotification::GetCount() const {
    int count = 0;
    for (const Container* container : GetContainers()) count += container->GetCount();
    return count;
}

int ManagerGameEventNotification::GetActiveCount() const {
    int count = 0;
    for (const Container* container : GetContainers()) count += container->GetActiveCount();
    return count;
}

Cell* ManagerGameEventNotification::GetFirstActiveCell(std::string_view id) const {
    // If several corners show the same id, the first corner in this order wins.
    for (const Container* container : GetContainers())
        if (Cell* const cell = container->GetActiveCell(id)) return cell;
    return nullptr;
}

}  // namespace battle_ui
