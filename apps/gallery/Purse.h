#pragma once

#include <string>

#include "engine/scene/Component.h"

// Lets the player of a scene earn something.
class Purse : public engine::Component {
public:
    // "Gold", "Gems", "Exp" or "Stars": it flies to the bar.
    void Earn(const std::string& currency);
    // One after another.
    void EarnAll();
    // The next chest is a better one.
    void ImproveChest();
    void ShowBar();
    void HideBar();

private:
    ENGINE_CLASS(Purse, (engine::Component), (Earn, EarnAll, ImproveChest, ShowBar, HideBar))
};
