#pragma once

#include <boost/describe/enum.hpp>
#include <string>
#include <string_view>

#include "engine/Engine.h"
#include "engine/canvas/RectComponent.h"
#include "engine/core/Event.h"
#include "engine/resources/Resources.h"
#include "foundation/audio/UISoundPlayer.h"

namespace ui {

// The base of all screens, dialogs and panels. Show and Hide only begin a transition: a fader on the same
// object plays it and ends it with RiseShowComplete or RiseHideComplete. Without one the control stays half
// shown until its own code does so. Overridden hooks call those of their base first.
class UIControl : public engine::RectComponent {
public:
    // The template "UIControls/" + the class's name + postfix; none when there is no such one.
    template <class T>
    static T* Load(std::string_view postfix = {}) {
        return LoadByName<T>(std::string(T::StaticType().name) + std::string(postfix));
    }
    template <class T>
    static T* LoadByName(std::string_view name) {
        return engine::Engine::Get().resources.Load<T>(std::string("UIControls/").append(name));
    }

    void Show() { Show(true); }
    void Hide() { Hide(true); }
    // Also begins anew when it is shown already.
    void Show(bool animated);
    void Hide(bool animated);
    void RiseShowComplete(bool animated);
    void RiseHideComplete(bool animated);

    // Of its object; nothing happens when it is so already.
    void SetActive(bool active);
    bool IsDestroyed() const { return !IsAlive(GetHandle()); }
    // From Hide to the next Show.
    bool IsHidden() const { return isHidden; }
    // No other dialog lies over it.
    bool IsFocus() const { return isFocus; }
    // A full screen lies over it.
    bool IsCoverOtherScreen() const { return isCoverOtherScreen; }
    // Exactly a T, and no class derived from it.
    template <class T>
    bool IsType() const {
        return &GetType() == &engine::TypeOf<T>();
    }

    // By whoever holds the control, right before it destroys it.
    virtual void BeforeDestroy() { BeforeDestroyEvent(*this); }
    // For screens with cameras of their own: the depth of the one that draws the control, and whether it
    // draws.
    virtual void UpdateDepthCameras(float /*value*/) {}
    virtual void SetActiveCameras(bool /*active*/) {}
    virtual void OnFocusChanged(bool isActiveFocus);
    virtual void OnCoverOtherScreen(bool isFullscreen) { isCoverOtherScreen = isFullscreen; }

    // For faders and users of the control; the flag says whether it is animated.
    engine::Event<UIControl&, bool> ShowEvent, HideEvent;
    engine::Event<UIControl&> ShowCompleteEvent, HideCompleteEvent;
    // For whoever holds the control: no derived class keeps them from being raised.
    engine::Event<UIControl&, bool> ShowBeginSystemEvent, HideBeginSystemEvent;
    engine::Event<UIControl&, bool> ShowCompleteSystemEvent, HideCompleteSystemEvent;
    // One handler, set whole.
    engine::Event<UIControl&> BeforeDestroyEvent;

    enum class Moment { ShowBegin, ShowEnd, HideBegin, HideEnd, FocusGained, FocusLost };
    BOOST_DESCRIBE_NESTED_ENUM(Moment, ShowBegin, ShowEnd, HideBegin, HideEnd, FocusGained, FocusLost)
    // What any control goes through, for whoever writes it down.
    static inline engine::Event<const UIControl&, Moment> passed;

    bool WillDestroyOnHide = false;
    float DestroyDelay = 1;  // seconds

    void OnDestroyed() override;

protected:
    virtual void OnShow(bool animated) { ShowEvent(*this, animated); }
    virtual void OnHide(bool animated) { HideEvent(*this, animated); }
    virtual void OnShowComplete() { ShowCompleteEvent(*this); }
    virtual void OnHideComplete(bool /*animated*/) { HideCompleteEvent(*this); }

    // By the control's sound player; without one, or without a clip, nothing is heard.
    void Play(const engine::Ref<foundation::ClipPreset>& clip) const;

private:
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> appearClip, disappearClip;
    bool isHidden = false;
    bool isFocus = false;
    bool isCoverOtherScreen = false;

    ENGINE_CLASS(UIControl, (engine::RectComponent),
                 (soundPlayer, appearClip, disappearClip, WillDestroyOnHide, DestroyDelay, (void())Show,
                  (void())Hide, (void(bool))Show, (void(bool))Hide, SetActive))
};

}  // namespace ui
