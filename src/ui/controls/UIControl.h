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

// The base class of all screens, dialogs and panels. Show() and Hide() only start a transition. A fader on
// the same object plays it, and ends it with RiseShowComplete() or RiseHideComplete(). Without a fader, the
// control has to call these itself. Overrides of the hooks call their base first.
class UIControl : public engine::RectComponent {
public:
    // Returns the template "UIControls/" + the class's name + postfix, or null if there is none.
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
    // Starts the transition again if the control is shown already.
    void Show(bool animated);
    void Hide(bool animated);
    void RiseShowComplete(bool animated);
    void RiseHideComplete(bool animated);

    void SetActive(bool active);
    bool IsDestroyed() const { return !IsAlive(GetHandle()); }
    // True from Hide() to the next Show().
    bool IsHidden() const { return isHidden; }
    // Whether no other dialog lies above this one.
    bool IsFocus() const { return isFocus; }
    // Whether an opaque dialog covers this one.
    bool IsCoverOtherScreen() const { return isCoverOtherScreen; }
    // Whether this is exactly a T, and not a derived class.
    template <class T>
    bool IsType() const {
        return &GetType() == &engine::TypeOf<T>();
    }

    // Called by UIControlStackItem right before it destroys the control.
    virtual void BeforeDestroy() { BeforeDestroyEvent(*this); }
    // These two let screens with their own cameras follow the depth and visibility of the dialog's camera.
    virtual void UpdateDepthCameras(float /*value*/) {}
    virtual void SetActiveCameras(bool /*active*/) {}
    virtual void OnFocusChanged(bool isActiveFocus);
    virtual void OnCoverOtherScreen(bool isFullscreen) { isCoverOtherScreen = isFullscreen; }

    // For faders and users of the control. The flag says whether the transition is animated.
    engine::Event<UIControl&, bool> ShowEvent, HideEvent;
    engine::Event<UIControl&> ShowCompleteEvent;
    // Errors in its handlers are only logged. Otherwise one could keep the next dialog from opening.
    engine::GuardedEvent<UIControl&> HideCompleteEvent;
    // For UIControlStackItem. Raised before OnShow(), OnHide() etc., so that no override can suppress them.
    engine::Event<UIControl&, bool> ShowBeginSystemEvent, HideBeginSystemEvent;
    engine::Event<UIControl&, bool> ShowCompleteSystemEvent, HideCompleteSystemEvent;
    // Has a single handler: use Set(), not Add().
    engine::Event<UIControl&> BeforeDestroyEvent;

    enum class Moment { ShowBegin, ShowEnd, HideBegin, HideEnd, FocusGained, FocusLost };
    BOOST_DESCRIBE_NESTED_ENUM(Moment, ShowBegin, ShowEnd, HideBegin, HideEnd, FocusGained, FocusLost)
    // Raised by every control at each Moment, for traces and reports.
    static inline engine::Event<const UIControl&, Moment> passed;

    bool WillDestroyOnHide = false;
    float DestroyDelay = 1;  // from the end of the hide, in seconds

    void OnDestroyed() override;

protected:
    virtual void OnShow(bool animated) { ShowEvent(*this, animated); }
    virtual void OnHide(bool animated) { HideEvent(*this, animated); }
    virtual void OnShowComplete() { ShowCompleteEvent(*this); }
    virtual void OnHideComplete(bool /*animated*/) { HideCompleteEvent(*this); }

    // Plays a clip with soundPlayer. Silent if either is missing.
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
