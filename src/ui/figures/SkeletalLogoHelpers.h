#pragma once

#include "ui/figures/Skeleton.h"

namespace ui {

// Shows the player's rank in the survival tournament, or the distance of a run, on a banner. The texture is
// shared, so the banner also shows later changes.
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

// Sets the texture whenever the banner is enabled.
class SkeletalLogoHelper : public SkeletalLogoBaseHelper {
public:
    void OnEnabled() override { Initialize(); }

    ENGINE_CLASS(SkeletalLogoHelper, (SkeletalLogoBaseHelper))
};

// Sets the texture only once. For banners that an animator moves.
class SkeletalLogoAnimatorHelper : public SkeletalLogoBaseHelper {
public:
    void OnStart() override { Initialize(); }

    ENGINE_CLASS(SkeletalLogoAnimatorHelper, (SkeletalLogoBaseHelper))
};

}  // namespace ui
