#pragma once

#include "ui/controls/UITimer.h"
#include "widgets/hints/SimpleHint.h"

namespace meta {

// The base of the buttons for the map's balloon and coins. A button glows while something waits on the map;
// otherwise it is grey, and counts down to the next balloon or coins.
class MapSideButton : public engine::RectComponent {
public:
    void OnEnabled() override;
    void OnDisabled() override;

    virtual void Click() = 0;

protected:
    // These three are called only after log-in.
    virtual bool IsLocked() const = 0;
    virtual bool IsReady() const = 0;
    virtual base::DateTime GetNextTime() const = 0;

    // Tells the player which tower unlocks the button.
    static void ShowLock(int32_t tower);
    widgets::SimpleHint& ShowHint(const char* term) const;

    engine::Ref<engine::RectTransform> hintContainer;
    engine::Ref<widgets::SimpleHint> hintTemplate;

private:
    void UpdateData();

    engine::Ref<ui::UITimer> simpleTimer;
    engine::Ref<engine::Material> grayMaterial;
    engine::Ref<engine::Image> buttonImage;
    engine::Ref<engine::SceneObject> effectObject, lockObject;

    ENGINE_CLASS(MapSideButton, (engine::RectComponent),
                 (hintContainer, hintTemplate, simpleTimer, grayMaterial, buttonImage, effectObject,
                  lockObject, Click))
};

}  // namespace meta
