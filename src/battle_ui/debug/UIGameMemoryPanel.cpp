/*
 * Lists the use of each entity and effect pool as text, one line per pool. A constant table
 * supplies the label, the capacity and a function that counts the free places. OnStart() creates
 * one text per table entry, and Refresh() later walks both by the same index, so their order and
 * length have to agree. OnUpdate() decides whether the panel is visible and when the numbers are
 * renewed.
 */
#include "battle_ui/debug/UIGameMemoryPanel.h"

#include <fmt/format.h>

#include "battle/stepping/QuestGame.h"
#include "battle/world/Entities.h"
#include "engine/types/DefineType.h"

using namespace battle;

namespace battle_ui {

ENGINE_TYPE(UIGameMemoryPanel);

namespace {

constexpr engine::Color red{1, 0, 0, 1};
constexpr engine::Color yellow{1, 235 / 255.0f, 4 / 255.0f, 1};

// The pools have different types. A plain function pointer per pool lets them share one table.
struct Row {
    const char* label;
    int32_t capacity;
    int32_t (*countFree)(Entities& entities);
};

template <class Record>
constexpr Row RowOf(const char* label) {
    using Pool = std::remove_reference_t<decltype(std::declval<Entities&>().PoolOf<Record>())>;
    // The capacity comes from the type of the pool, so it follows when the size of a pool changes.
    // The lambda captures nothing and can therefore become a function pointer.
    return {label, Pool::size,
            [](Entities& entities) { return entities.PoolOf<Record>().Iterator().GetAvailable(); }};
}

// The order here is the order on the panel. A further pool only needs an entry here, because the
// loops use the size of the table.
constexpr Row rows[] = {
    RowOf<GameEntity>("Entities"),
    RowOf<HomingProjectile>("Projectiles0"),
    RowOf<PositionalProjectile>("Projectiles1"),
    RowOf<FreeAbilityChanceTalentEffect>("FreeAbility"),
    RowOf<HealthRecoveryTalentEffect>("HealthRecovery"),
    RowOf<ArmorTalentEffect>("Armor"),
    RowOf<CriticalDamageTalentEffect>("Critical"),
    RowOf<BarrelInvulnerabilityEffect>("BarrelInv"),
    RowOf<BubbleEffect>("Bubble"),
    RowOf<BurningDamageEffect>("Burning"),
    RowOf<ColdEffect>("Cold"),
    RowOf<FreezingEffect>("Freezing"),
    RowOf<HeroFreezingEffect>("HeroFreezing"),
    RowOf<ShamanFreezingEffect>("ShFreezing"),
    RowOf<GoldHeroAttackEffect>("GHAttack"),
    RowOf<PvpRageDamageEffect>("Rage"),
    RowOf<IncreaseDamageEffect>("IncreaseDamage"),
    RowOf<InvulnerabilityEffect>("Invulnerability"),
    RowOf<KnockbackEffect>("KnockBack"),
    RowOf<ShieldEffect>("Shield"),
    RowOf<SlowSpeedEffect>("SlowSpeed"),
    RowOf<StunEffect>("Stun"),
    RowOf<SwampMonsterShieldEffect>("MonsterShield"),
};

}  // namespace

void UIGameMemoryPanel::SetColor(engine::Text& text, int32_t free, int32_t capacity) {
    // The divisions drop fractions. With a capacity of 100, up to 24 free places are red, 25 to 49
    // yellow and 50 or more white. With a capacity of 10, red begins at 1 free place.
    text.SetColor(free < capacity / 4 ? red : free < capacity / 2 ? yellow : engine::white);
}

void UIGameMemoryPanel::OnStart() {
    foundation::ObjectExtensions::Inject(*this);
    for (size_t i = 0; i < std::size(rows); i++) {
        engine::Text& text = engine::Instantiate(row, panel);
        text.GetSceneObject().SetActive(true);
        texts.emplace_back(&text);
    }
    GetSceneObject().SetActive(settings->IsMemoryPanelActive());
}

void UIGameMemoryPanel::OnUpdate() {
    // A disabled panel is treated like a missing battle, so one null check covers both.
    const QuestGame* const game = settings->IsMemoryPanelActive() ? gamePlayer->GetGame() : nullptr;
    // The pools belong to the frame and must not be read once it is disposed.
    const bool isShown = game && !game->CurrentFrame->Disposed();
    canvas->SetEnabled(isShown);
    panel->SetActive(isShown);
    // The numbers are only refreshed in the first 4 of every 32 steps.
    if (isShown && game->FrameCount() % 32 < 4) Refresh(*game->CurrentFrame);
}

void UIGameMemoryPanel::Refresh(GameFrame& frame) {
    for (size_t i = 0; i < std::size(rows); i++) {
        const auto& [label, capacity, countFree] = rows[i];
        const int32_t free = countFree(frame.Entities);
        // Shows the places in use, not the free ones: 60 free of 64 gives 4/64.
        texts[i]->SetText(fmt::format("{}: {}/{}", label, capacity - free, capacity));
        SetColor(*texts[i], free, capacity);
    }
}

}  // namespace battle_ui
