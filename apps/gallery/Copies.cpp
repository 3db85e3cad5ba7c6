#include "Copies.h"

#include <algorithm>

#include "engine/scene/FramePlayer.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"

ENGINE_TYPE(Copies);

void Copies::OnCreated() {
    const engine::SceneObject& object = GetSceneObject();
    const int originals = static_cast<int>(object.GetChildren().size());
    for (int i = 0; i < count && originals > 0; ++i) {
        engine::SceneObject* original = object.GetChildren()[static_cast<size_t>(i % originals)].get();
        engine::SceneObject& copy =
            i < originals ? *original : engine::Instantiate(original, &GetSceneObject());
        const auto x = static_cast<float>(i % std::max(columns, 1));
        const auto y = static_cast<float>(i / std::max(columns, 1));
        const glm::vec3 place = column * (x + (i / std::max(columns, 1) % 2 ? 0.5f : 0.0f)) + row * y;
        if (place != glm::vec3(0))
            copy.GetTransform().SetLocalPosition(object.GetChildren()[static_cast<size_t>(i % originals)]
                                                     ->GetTransform().GetLocalPosition() + place);
        // Alike ones don't march in step.
        if (auto* player = copy.FindComponent<engine::FramePlayer>())
            player->SetTime(static_cast<float>(i * 7 % 23) * 0.11f);
    }
}
