#pragma once

#include <string_view>

#include "engine/animation/Animator.h"
#include "foundation/account/ChestTypeEnum.h"

namespace meta {

// The animated picture of a chest, from the template "ChestsOpen/" + type, or StarGray if that is missing.
class ChestBody {
public:
    // Replaces the previous chest.
    void Create(foundation::ChestTypeEnum value, engine::RectTransform& place);
    void Destroy();
    void Play(std::string_view state);

    foundation::ChestTypeEnum GetType() const { return type; }
    // These two return null before Create().
    engine::SceneObject* GetObject() const { return object.Get(); }
    engine::Animator* GetAnimator() const { return animator.Get(); }

private:
    foundation::ChestTypeEnum type{};
    engine::Ref<engine::SceneObject> object;
    engine::Ref<engine::Animator> animator;
};

}  // namespace meta
