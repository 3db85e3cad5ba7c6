#pragma once

namespace engine {
class SceneObject;
}

namespace meta::HeroOffers {

// These three open the offer that is due on their page, if any, and lock the interface until it is closed.
void ShowOnMap();
void ShowInSurvival(const engine::SceneObject& page);
void ShowInStore();

}  // namespace meta::HeroOffers
