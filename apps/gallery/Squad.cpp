#include "Squad.h"

#include "StandIns.h"
#include "base/files/Files.h"
#include "battle/characters/CharactersSettings.h"
#include "battle/characters/EntityConfig.h"
#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/graphics/SpriteAtlas.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Layers.h"
#include "engine/types/DefineType.h"
#include "foundation/audio/SoundManager.h"
#include "math/FileLutProvider.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/pools/PoolSystem.h"

ENGINE_TYPE(Squad);

namespace {

battle_ui::Card MakeCard(const std::string& hero) {
    const size_t space = hero.find(' ');
    const std::string name = hero.substr(0, space);
    const int power = space == hero.npos ? 100 : std::stoi(hero.substr(space));
    const auto card = std::make_shared<battle::EntityConfig>(name, 4, name, power);
    card->SetInvalidPosition();
    return card;
}

}  // namespace

void Squad::OnCreated() {
    math::FPLut::Init(math::FileLutProvider(ZELVAN_ASSETS "/Lut"));
    battle::CharactersSettings::SetInstance(
        battle::CharactersSettings::Deserialize(base::ReadFile(ZELVAN_ASSETS "/Characters.json")));
    engine::Engine& engine = engine::Engine::Get();
    engine.layers.names.emplace_back("Hero");
    engine.resources.AddFolder(ZELVAN_ASSETS "/bodies");

    services = std::make_shared<foundation::IoCContainer>();
    services->RegisterSingleton<battle_ui::INetworkBroker, NoAccount>();
    services->RegisterSingleton<foundation::ISettingsBroker, PlainSettings>();
    services->RegisterSingleton<ui::IUIBroker, NoMenus>();
    services->RegisterSingleton(*camera);
    const auto pools = std::make_shared<presentation::PoolSystem>();
    const auto effects = std::make_shared<presentation::FXSystem>(*pools);
    pools->Initialize(*effects);
    services->RegisterSingleton(pools);
    services->RegisterSingleton(effects);
    foundation::ObjectExtensions::SetActive(services);
}

void Squad::OnStart() {
    // As the host does before a battle.
    engine::Engine::Get().resources.Load<engine::SpriteAtlas>("heroes");
    foundation::SoundManager::GetInstance();
    ui::UIControlStack::ChangeActive(stack.Get(), false);
    screen->SetActive(true);
    auto& arrangement = *screen->FindComponentBelow<battle_ui::CharacterAlignmentManager>();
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
