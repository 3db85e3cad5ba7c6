/*
 * Puts a dialog into a holder object of its own, and destroys the holder, with the dialog in it,
 * once the dialog has hidden.
 */
#include "ui/dialogs/OverLoading.h"

#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(OverLoading);

UIControl& OverLoading::Place(const UIControl& original) {
    auto& place =
        engine::Instantiate(engine::Engine::Get().resources.Load<OverLoading>("Dialogs/OverLoading"));
    UIControl& dialog = engine::Instantiate(&original, &place);
    dialog.HideCompleteEvent.Add(&place, [&place](UIControl&) { engine::Destroy(&place.GetSceneObject()); });
    return dialog;
}

}  // namespace ui
