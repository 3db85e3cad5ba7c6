#include "meta/tutorial/AfterTutorial.h"

#include "engine/routines/Routines.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "net/account/Events.h"
#include "net/tutorial/TutorialManager.h"
#include "ui/dialogs/UIControlStack.h"

using net::TutorialManager;

namespace meta {

ENGINE_TYPE(AfterTutorial);

void AfterTutorial::OnEnabled() {
    TutorialManager::eventStateChanged.Add<&AfterTutorial::Follow>(this);
    net::Events::EventAccountUpdated.Add<&AfterTutorial::Follow>(this);
    // If the tutorial has ended while this page was inactive, the objects are shown without animation.
    ShowAll(!TutorialManager::IsTutorialActive());
}

void AfterTutorial::OnDisabled() {
    TutorialManager::eventStateChanged.Remove<&AfterTutorial::Follow>(this);
    net::Events::EventAccountUpdated.Remove<&AfterTutorial::Follow>(this);
}

void AfterTutorial::ShowAll(bool isShown) {
    isHidden = !isShown;
    for (const auto& object : objects) {
        object->SetActive(isShown);
        // Reset the scale, because a battle may have interrupted the animation.
        object->GetTransform().SetLocalScale(glm::vec3(1));
    }
}

void AfterTutorial::Follow() {
    if (TutorialManager::IsTutorialActive()) return ShowAll(false);
    if (std::exchange(isHidden, false)) engine::StartRoutine(*this, [this] { return Reveal(); });
}

engine::Routine AfterTutorial::Reveal() {
    constexpr float between = 0.22f, seconds = 0.35f;
    // Whether the player can see the objects. The animation waits while a dialog covers them.
    const auto isSeen = [] {
        const ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
        return !stack.IsInterfaceLocked() && stack.IsEmpty();
    };
    float wait = between + delay;
    for (const auto& object : objects) {
        for (float seen = 0; seen < wait; seen = isSeen() ? seen + engine::Engine::Get().time.frame : 0)
            co_await engine::NextFrame();
        wait = between;
        if (object->IsActive()) continue;
        object->SetActive(true);
        object->GetTransform().SetLocalScale(glm::vec3(0));
        engine::TweenScale(&object->GetTransform(), 1, seconds).SetEase(engine::Ease::OutBack);
    }
}

}  // namespace meta
