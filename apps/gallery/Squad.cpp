/*
 * Fills the arrangement of a squad with cards made from the names of heroes. The services start in
 * OnCreated, because OnStart activates a screen that needs them. Once the screen is active, its
 * list can be measured to shift the camera, and the free and locked heroes are shown as one deck.
 */
#include "Squad.h"

#include "BattleServices.h"
#include "battle/characters/EntityConfig.h"
#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/graphics/SpriteAtlas.h"
#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"
#include "foundation/audio/SoundManager.h"

ENGINE_TYPE(Squad);

namespace {

battle_ui::Card MakeCard(const std::string& hero) {
    const size_t space = hero.find(' ');
    const std::string name = hero.substr(0, space);
    // "Knight" has no space, so substr took all of it and the power is 100. For "Knight 115", stoi
    // skips the leading space and reads 115.
    const int power = space == hero.npos ? 100 : std::stoi(hero.substr(space));
    const auto card = std::make_shared<battle::EntityConfig>(name, 4, name, power);
    card->SetInvalidPosition();
    return card;
}

}  // namespace

void Squad::OnCreated() { services = StartBattleServices(*camera); }

void Squad::OnStart() {
    // In the game, these two are loaded before a battle begins.
    engine::Engine::Get().resources.Load<engine::SpriteAtlas>("heroes");
    foundation::SoundManager::GetInstance();
    ui::UIControlStack::ChangeActive(stack.Get(), false);
    screen->SetActive(true);
    auto& arrangement = *screen->FindComponentBelow<battle_ui::CharacterAlignmentManager>();
    // Canvas units times the scale factor give pixels, and the division below makes them a share
    // of the screen: 300 units at factor 2 on 1200 pixels shift by 0.5.
    const float height =
        arrangement.GetListHeight() * screen->FindComponentAbove<engine::Canvas>()->GetScaleFactor();
    camera->SetScreenShift(height / static_cast<float>(engine::Engine::Get().GetScreen().height));
    battle::Configs deck;
    for (const std::string& hero : heroes) deck.Add(MakeCard(hero));
    for (const std::string& hero : locked) {
        deck.Add(MakeCard(hero));
        deck[deck.Count() - 1]->IsLocked = true;
        deck[deck.Count() - 1]->Tower = 12;
    }
    arrangement.Show(deck, limit, true);
}
