#pragma once

#include "ui/figures/Skeleton.h"

namespace ui {

// Writes the player's place, or the distance, on a banner. Later texts appear there by themselves.
class SkeletalLogoBaseHelper : public engine::Component {
public:
    void Initialize();

private:
    engine::Ref<Skeleton> skeleton;
    std::string baseSkinName = "base";
    std::string txtSlot;
    std::string txtKey = "Banner";
    bool isPlace = false;

    ENGINE_CLASS(SkeletalLogoBaseHelper, (engine::Component),
                 (skeleton, baseSkinName, txtSlot, txtKey, isPlace))
};

// Each time that the banner appears.
class SkeletalLogoHelper : public SkeletalLogoBaseHelper {
public:
    void OnEnabled() override { Initialize(); }

    ENGINE_CLASS(SkeletalLogoHelper, (SkeletalLogoBaseHelper))
};

// Once, for one that an animator moves.
class SkeletalLogoAnimatorHelper : public SkeletalLogoBaseHelper {
public:
    void OnStart() override { Initialize(); }

    ENGINE_CLASS(SkeletalLogoAnimatorHelper, (SkeletalLogoBaseHelper))
};

}  // namespace ui
