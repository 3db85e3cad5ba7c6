/*
 * Keeps at most one hero picture on a button and swaps it when another hero is shown.
 */
#include "meta/map/HeroOnButton.h"

#include "base/text/EnumNames.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(HeroOnButton);

void HeroOnButton::Show(battle::HeroEnum hero) {
    const std::string name(base::EnumName(hero));
    if (currentHeroObject && currentHeroObject->name == name) return;
    Remove();
    engine::Resources& resources = engine::Engine::Get().resources;
    // Remove has already hidden the content, so a hero without a template leaves the button empty.
    if (!resources.Has(folder + name)) return;
    content->SetActive(true);
    currentHeroObject = &engine::Instantiate(resources.Load<engine::SceneObject>(folder + name), container);
    // Show compares this name on its next call to recognize the same hero.
    currentHeroObject->name = name;
    effectObject = currentHeroObject->FindDeepChild("Effect");
}

void HeroOnButton::Remove() {
    if (currentHeroObject) engine::DestroyNow(std::exchange(currentHeroObject, {}));
    // The effect belonged to the destroyed picture, so SetGlowing must not reach it any more.
    effectObject = nullptr;
    content->SetActive(false);
}

void HeroOnButton::SetGlowing(bool isGlowing) {
    if (effectObject) effectObject->SetActive(isGlowing);
}

}  // namespace meta
