#pragma once

#include <string>

#include "engine/scene/Component.h"

// Pays the player of a scene.
class Purse : public engine::Component {
public:
    // Earns "Gold", "Gems", "Exp" or "Stars", which fly to the resource panel.
    void Earn(const std::string& currency);
    // Earns gold, gems, experience and stars, one after another.
    void EarnAll();
    // Replaces the next chest by a better one.
    void ImproveChest();
    void ShowBar();
    void HideBar();

private:
    ENGINE_CLASS(Purse, (engine::Component), (Earn, EarnAll, ImproveChest, ShowBar, HideBar))
};
