#pragma once

namespace engine {
class SceneObject;
}

namespace meta::HeroOffers {

// If an offer is due on the page, these three open it, and lock the interface until it is closed.
void ShowOnMap();
void ShowInSurvival(const engine::SceneObject& page);
void ShowInStore();

}  // namespace meta::HeroOffers
