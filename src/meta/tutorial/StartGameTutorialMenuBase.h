#pragma once

#include "foundation/injection/IoCContainer.h"
#include "meta/tutorial/TutorialMenuBase.h"
#include "net/account/Account.h"
#include "presentation/camera/VirtualCameraManager.h"

namespace meta {

// Tells what a kind of battle is about, before the player's first one. He has seen it as soon as he touches
// it away.
class StartGameTutorialMenuBase : public TutorialMenuBase {
public:
    using Hint = net::Account::Hint;

    // As the last child of the battle's screen; none for who has seen it.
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
    // Over what lies beyond the squad.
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
