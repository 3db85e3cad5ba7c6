#pragma once

#include <string_view>

#include "engine/animation/Animator.h"
#include "foundation/account/ChestTypeEnum.h"

namespace meta {

// A chest of any kind, as it lies in "ChestsOpen/". A kind without a body of its own looks like StarGray.
class ChestBody {
public:
    // Takes the place of the one before it.
    void Create(foundation::ChestTypeEnum value, engine::RectTransform& place);
    void Destroy();
    void Play(std::string_view state);

    foundation::ChestTypeEnum GetType() const { return type; }
    // None until it is created.
    engine::SceneObject* GetObject() const { return object.Get(); }
    engine::Animator* GetAnimator() const { return animator.Get(); }

private:
    foundation::ChestTypeEnum type{};
    engine::Ref<engine::SceneObject> object;
    engine::Ref<engine::Animator> animator;
};

}  // namespace meta
