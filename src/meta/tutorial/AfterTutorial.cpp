#include "meta/tutorial/AfterTutorial.h"

#include "engine/types/DefineType.h"
#include "net/account/Events.h"
#include "net/tutorial/TutorialManager.h"

using net::TutorialManager;

namespace meta {

ENGINE_TYPE(AfterTutorial);

void AfterTutorial::OnEnabled() {
    TutorialManager::eventStateChanged.Add<&AfterTutorial::Follow>(this);
    net::Events::EventAccountUpdated.Add<&AfterTutorial::Follow>(this);
    Follow();
}

void AfterTutorial::OnDisabled() {
    TutorialManager::eventStateChanged.Remove<&AfterTutorial::Follow>(this);
    net::Events::EventAccountUpdated.Remove<&AfterTutorial::Follow>(this);
}

void AfterTutorial::Follow() {
    for (const auto& object : objects) object->SetActive(!TutorialManager::IsTutorialActive());
}

}  // namespace meta
