/*
 * Multiplies the children of an object and then numbers and places all of them, originals
 * included. Copying comes first, because the second pass works on the final list of children.
 */
#include "Copies.h"

#include <algorithm>
#include <stdexcept>
#include <string>

#include "engine/scene/FramePlayer.h"
#include "engine/scene/Transform.h"
#include "engine/text/Text.h"
#include "engine/types/DefineType.h"

ENGINE_TYPE(Copies);

void Copies::OnCreated() {
    engine::SceneObject& object = GetSceneObject();
    std::vector<engine::SceneObject*> originals;
    // The originals are remembered before copying, since the list of children grows with each
    // copy.
    for (const auto& child : object.GetChildren()) originals.push_back(child.get());
    constexpr int most = 100'000;
    if (count < 0 || count > most)
        throw std::runtime_error("\"count\" goes from 0 to " + std::to_string(most));
    const size_t first = originals.size();
    // With 3 originals and a count of 5, the copies come from the first and second. A count below
    // the number of originals removes nothing, and without children nothing is copied.
    for (size_t i = first; first > 0 && i < static_cast<size_t>(count); ++i)
        engine::Instantiate(originals[i % first], &object);

    const auto& all = object.GetChildren();
    for (size_t i = 0; i < all.size(); ++i) {
        const auto line = i / static_cast<size_t>(std::max(columns, 1));
        const auto place = i % static_cast<size_t>(std::max(columns, 1));
        const float shift = line % 2 ? stagger : 0.0f;
        all[i]->name += ' ' + std::to_string(i + 1);
        engine::Transform& transform = all[i]->GetTransform();
        if (column != glm::vec3(0) || row != glm::vec3(0))
            transform.SetLocalPosition(transform.GetLocalPosition() +
                                       column * (static_cast<float>(place) + shift) +
                                       row * static_cast<float>(line));
        for (engine::Text* text : all[i]->FindComponentsBelow<engine::Text>(engine::Look::InactiveToo)) {
            std::string words = text->GetText();
            // Only the first "#" of each text is replaced.
            if (const size_t mark = words.find('#'); mark != words.npos)
                text->SetText(words.replace(mark, 1, std::to_string(i + 1)));
        }
        // Copies start their animations at different times.
        if (auto* player = all[i]->FindComponent<engine::FramePlayer>())
            player->SetTime(static_cast<float>(i * 7 % 23) * 0.11f);
    }
}
