#pragma once

#include "foundation/injection/IoCContainer.h"
#include "meta/tutorial/TutorialMenuBase.h"
#include "net/account/Account.h"
#include "presentation/camera/VirtualCameraManager.h"

namespace meta {

// Explains a battle mode before the player's first battle of that kind. It counts as seen when the player
// closes the message.
class StartGameTutorialMenuBase : public TutorialMenuBase {
public:
    using Hint = net::Account::Hint;

    // Creates the overlay as the last child of the battle's screen, or returns null if it has been seen.
    template <class T>
    static StartGameTutorialMenuBase* Create(engine::Parent screen, Hint hint) {
        const auto& account = net::Account::Instance;
        if (!account || account->IsHint(hint)) return nullptr;
        T& overlay = Make<T>(screen);
        overlay.triggerTag = hint;
        return &overlay;
    }

    void ShowWelcomeMessage();

    void OnCreated() override { foundation::ObjectExtensions::Inject(*this); }

private:
    // Fits the panel to the part of the screen above the squad.
    void PlaceTopPanel();

    engine::Ref<engine::RectTransform> topPanelRectTransform;
    Hint triggerTag{};

    std::shared_ptr<presentation::VirtualCameraManager> cameraManager;
    INJECTED(cameraManager)

    ENGINE_CLASS(StartGameTutorialMenuBase, (TutorialMenuBase), (topPanelRectTransform))
};

class TutorialBonus : public StartGameTutorialMenuBase {
    ENGINE_CLASS(TutorialBonus, (StartGameTutorialMenuBase))
};
class TutorialClanBoss : public StartGameTutorialMenuBase {
    ENGINE_CLASS(TutorialClanBoss, (StartGameTutorialMenuBase))
};
class TutorialDuel : public StartGameTutorialMenuBase {
    ENGINE_CLASS(TutorialDuel, (StartGameTutorialMenuBase))
};
class TutorialSurvival : public StartGameTutorialMenuBase {
    ENGINE_CLASS(TutorialSurvival, (StartGameTutorialMenuBase))
};

}  // namespace meta
