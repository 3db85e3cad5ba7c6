#include "meta/tutorial/WelcomeOverlays.h"

#include <algorithm>

#include "battle_host/GamePlayer.h"
#include "foundation/battle/GlobalEvents.h"
#include "meta/tutorial/StartGameTutorialMenuBase.h"

using battle::GameType;
using battle_host::GamePlayer;

namespace meta {
namespace {

using Overlay = StartGameTutorialMenuBase;

struct Welcome {
    GameType type;
    Overlay* (*create)(engine::Parent screen, Overlay::Hint hint);
    Overlay::Hint hint;
    // Whether the message waits until the squad can be placed.
    bool waits;
};
constexpr Welcome welcomes[] = {
    {GameType::bonus, &Overlay::Create<TutorialBonus>, Overlay::Hint::BaloonMessage, false},
    {GameType::clanBoss, &Overlay::Create<TutorialClanBoss>, Overlay::Hint::ClanBossMessage, false},
    {GameType::arena, &Overlay::Create<TutorialDuel>, Overlay::Hint::DuelMessage, true},
    {GameType::survival, &Overlay::Create<TutorialSurvival>, Overlay::Hint::SurvivalMessage, true},
};

}  // namespace

void WelcomeOverlays::Create(GameType type, engine::Transform& parent) {
    const auto* const welcome = std::ranges::find(welcomes, type, &Welcome::type);
    if (welcome == std::end(welcomes)) return;
    Overlay* const overlay = welcome->create(&parent, welcome->hint);
    if (!overlay) return;
    if (!welcome->waits) return overlay->ShowWelcomeMessage();
    GamePlayer::GetGlobalEvents()->gamePrepare.Add<&Overlay::ShowWelcomeMessage>(overlay);
}

}  // namespace meta
