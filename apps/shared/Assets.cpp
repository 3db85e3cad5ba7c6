#include "Assets.h"

#include "base/files/Files.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Layers.h"
#include "engine/sound/SoundIndex.h"
#include "engine/text/Letters.h"
#include "foundation/formatting/Terms.h"

void OpenAssets() {
    engine::Engine& engine = engine::Engine::Get();
    engine.version = "1.0";
    engine.layers.names = {"Default", "Figures", "Stage", "Hero", "Chest3DUI", "3DUI"};
    for (const char* folder :
         {ZELVAN_ASSETS "/art", ZELVAN_ASSETS "/bodies", ZELVAN_ASSETS "/map", ZELVAN_TEMPLATES})
        engine.resources.AddFolder(folder);
    // Of the clan's boss, when nobody says another one.
    engine.resources.Add("clan_boss_test", [] { return base::ReadFile(ZELVAN_LEVELS "/kelgon.json"); });
    engine::AddSounds(engine.resources, ZELVAN_ASSETS "/sounds/index.json");
    engine.letters.font = engine.resources.Load<engine::FontFamily>("Fonts/Text");
    engine.letters.sprites = engine.resources.Load<engine::TextSprites>("TextSprites");
    foundation::Terms::SetLanguage("en");
}
