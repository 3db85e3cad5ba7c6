#include "Assets.h"

#include "base/files/Files.h"
#include "base/text/EnumNames.h"
#include "base/text/Words.h"
#include "battle/characters/HeroUtils.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Layers.h"
#include "engine/sound/SoundIndex.h"
#include "engine/text/Letters.h"
#include "foundation/formatting/Terms.h"

#include <Paths.h>

void OpenAssets() {
    engine::Engine& engine = engine::Engine::Get();
    engine.version = ZELVAN_VERSION;
    engine.layers.names = {"Default", "Figures", "Stage", "Hero", "Chest3DUI", "3DUI", "3DUI2"};
    for (const std::string& folder :
         {paths::Assets("/art"), paths::Assets("/bodies"), paths::Assets("/map"), paths::Templates()})
        engine.resources.AddFolder(folder);
    // The level of the clan's boss, unless the server names another one.
    engine.resources.Add("clan_boss_test", [] { return base::ReadFile(paths::Levels("/kelgon.json")); });
    // The list of apps that a phone's package manager would return.
    engine.resources.Add("InstalledPackages",
                         [] { return base::ReadFile(paths::Data("/installed-packages.txt")); });
    // Short battles in which the heroes show their spells. There is one for each class.
    for (const battle::HeroEnum hero : battle::HeroUtils::InventoryHeroes()) {
        const std::string name(base::EnumName(hero));
        const std::string shown(base::EnumName(battle::HeroUtils::GetHeroClass(hero)));
        engine.resources.Add("Teasers/" + name + "_teaser", [name, shown] {
            std::string level = base::ReadFile(paths::Levels("/teasers/" + shown + ".json"));
            base::ReplaceAll(level, '"' + shown + '"', '"' + name + '"');
            return level;
        });
    }
    engine::AddSounds(engine.resources, paths::Assets("/sounds/index.json"));
    engine.letters.font = engine.resources.Load<engine::FontFamily>("Fonts/Text");
    engine.letters.sprites = engine.resources.Load<engine::TextSprites>("TextSprites");
    foundation::Terms::SetLanguage("en");
}
