/*
 * Replays the recorded commands: collects what each active renderer draws now, picks one item of
 * it, and draws all picked items together at the end.
 */
#include "engine/scene/CommandList.h"

#include "engine/scene/WorldRenderer.h"

namespace engine {

void CommandList::Play(GraphicsDevice& device, CameraView view) {
    if (worldToCamera) view.worldToCamera = worldToCamera;
    if (projection) view.projection = projection;
    list.Clear();
    for (const auto& [renderer, subMesh, material, pass] : commands) {
        if (!renderer || !renderer->IsActive()) continue;
        // Emptied for each command, so that subMesh counts only this renderer's items.
        seen.Clear();
        renderer->AddTo({seen, view});
        if (subMesh >= seen.GetCount()) continue;
        DrawItem item = seen.GetItem(subMesh);
        item.material = material;
        item.pass = pass;
        item.clip = scissor;
        list.Add(item);
    }
    list.Draw(device, view);
}

}  // namespace engine
