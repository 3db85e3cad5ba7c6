#pragma once

namespace engine {
class SceneObject;
}

namespace meta::HeroOffers {

// Each opens what is due at its place, if anything is. The interface is locked until it has closed.
void ShowOnMap();
void ShowInSurvival(const engine::SceneObject& page);
void ShowInStore();

}  // namespace meta::HeroOffers
