/*
 * Hides the explanation of bosses, then runs the callback from Init.
 */
#include "meta/map/UIBossTutorial.h"

#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(UIBossTutorial);

void UIBossTutorial::UIOkClick() {
    Hide();
    callBack();
}

}  // namespace meta
