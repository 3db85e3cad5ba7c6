/*
 * Declares a sliding panel and the templates' loaders that go with it. The Create functions turn a
 * type into its name, the Load functions turn the name into a resource path, and the result is
 * instantiated under a parent.
 */
#pragma once

#include <string>

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scroll/ScrollView.h"
#include "ui/controls/UIButton.h"

namespace shell {

// A panel for developers that slides in from the right. Its pages are templates in "UIDebugPanel/", their
// items in "UIDebugItem/", all named after their classes.
class DebugPanel : public engine::RectComponent {
public:
    static DebugPanel& CreatePanel(engine::Parent parent);

    // The Load functions return null if the template is missing.
    template <class T>
    static T* LoadPanelByName(const std::string& name) {
        return engine::Engine::Get().resources.Load<T>("UIDebugPanel/" + name);
    }
    template <class T>
    static T* LoadItemByName(const std::string& name) {
        return engine::Engine::Get().resources.Load<T>("UIDebugItem/" + name);
    }
    // Despite its name, prefix goes at the end: for a class named Page, "Small" loads
    // "UIDebugPanel/PageSmall".
    template <class T>
    static T* LoadPanel(const std::string& prefix = {}) {
        return LoadPanelByName<T>(T::StaticType().name + prefix);
    }
    template <class T>
    static T* LoadItem(const std::string& prefix = {}) {
        return LoadItemByName<T>(T::StaticType().name + prefix);
    }

    // Looks for the plain class name only. A template with an addition to its name has to be
    // loaded with LoadPanel first.
    template <class T>
    static T& CreatePanel(engine::Parent parent) {
        return engine::Instantiate(LoadPanel<T>(), parent);
    }
    template <class T>
    static T& CreateItem(engine::Parent parent) {
        return engine::Instantiate(LoadItem<T>(), parent);
    }
    // Puts the item into this panel's content view, so contentScrollRect must be set.
    template <class T>
    T& CreateItem() {
        return CreateItem<T>(contentScrollRect->GetContent());
    }

    void ToggleOpenClose();
    // Doesn't store isOpen. Only ToggleOpenClose changes isStateOpen.
    void SetState(bool isOpen);

    void OnCreated() override;

private:
    // pageScrollRect may be null: then SetState only swaps the icons.
    engine::Ref<engine::ScrollView> pageScrollRect, contentScrollRect;
    engine::Ref<ui::UIButton> openCloseButton, exitButton;
    engine::Ref<engine::SceneObject> openButtonIcon, closeButtonIcon;
    bool isStateOpen = false;

    ENGINE_CLASS(DebugPanel, (engine::RectComponent),
                 (pageScrollRect, contentScrollRect, openCloseButton, exitButton, openButtonIcon,
                  closeButtonIcon, isStateOpen))
};

}  // namespace shell
