/*
 * Switches pages and tabs by comparing their positions with one number, so both lists need the
 * same order. A number outside the lists, such as -1, hides all pages.
 */
#include "Pages.h"

#include "engine/scene/SceneObject.h"
#include "engine/types/DefineType.h"

ENGINE_TYPE(Pages);

void Pages::Show(int page) {
    const auto isShown = [page](size_t i) { return static_cast<int>(i) == page; };
    for (size_t i = 0; i < pages.size(); ++i) pages[i]->SetActive(isShown(i));
    for (size_t i = 0; i < tabs.size(); ++i) {
        if (engine::SceneObject* on = tabs[i]->FindChild("On")) on->SetActive(isShown(i));
        if (engine::SceneObject* off = tabs[i]->FindChild("Off")) off->SetActive(!isShown(i));
    }
}
