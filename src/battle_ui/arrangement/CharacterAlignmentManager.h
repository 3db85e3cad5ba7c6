#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "battle_ui/arrangement/CharacterExpoModel.h"
#include "battle_ui/brokers/INetworkBroker.h"
#include "engine/canvas/RectComponent.h"
#include "foundation/battle/ISettingsBroker.h"
#include "foundation/injection/IoCContainer.h"
#include "presentation/camera/VirtualCameraManager.h"

namespace battle_ui {

class CharacterExpoControl;
class CharactersAlignmentControl;
class TapSequenceAddon;
class UICharactersIndicatorControl;
class UICharactersListViewControl;
class UILevelPlayControl;

// Lets the player place heroes before a battle. Connects cards, field and touches to a CharacterExpoModel,
// and provides the squad when Play is tapped.
class CharacterAlignmentManager : public engine::RectComponent {
public:
    CharacterAlignmentManager();
    ~CharacterAlignmentManager() override;

    // Starts an arrangement, which writes the positions to "heroes". Throws if another one is running.
    void Show(const battle::Configs& heroes, int32_t heroesLimit, bool isFirstLocation);
    // These two hide the controls for a pause, and show them again.
    void HideControls(bool animated);
    void ShowControls(bool animated);
    // Ends the arrangement when the battle begins, but leaves the bodies of the heroes on the field. A
    // restored battle has no arrangement: call RemoveControls() instead.
    void HideAndRemoveControls();
    void RemoveControls();
    void RemoveTouchControl();
    // Called by the Play button.
    void UIPlayEvent();

    // All heroes on the field, including gold carriers.
    const battle::Configs& GetActiveHeroes() const { return model->Table(); }
    // The height of the list of cards, in units of the canvas.
    float GetListHeight();
    // Sets an additional condition for showing the Play button. An empty function removes the condition.
    void SetAdditionalCheckPlay(std::function<bool()> check);
    void SetNewHeroPositions(const std::map<std::string, battle::FPVector2>& positions);
    void HideAllHeroes();
    battle::FPVector2 GetFixedPosition(const std::string& heroName) const;
    void SetFixedPosition(const std::string& heroName, const battle::FPVector2& position);

    bool IsInitialized() const { return isInitialized; }
    bool IsAvaibleModel() const { return model != nullptr; }
    bool IsHeroesMoving(std::string_view name) const;
    bool IsHeroesOnTable(std::string_view name) const;
    bool HasMovingHero() const { return model && model->HasMovedCard(); }
    CharactersAlignmentControl& GetCardExpoView() const { return *cardExpoView; }
    UICharactersListViewControl& GetCardHandView() const { return *cardHandView; }
    UILevelPlayControl& GetPlayControl() const { return *uiLevelPlayControl; }

    // PlayClick is raised when the player starts the battle. Then all five events lose their subscribers.
    engine::Event<> Updated, PlayClick, PointerDown, PointerUp, DragStarted;

    void OnCreated() override;
    void OnDestroyed() override;

private:
    void StopListening();
    void HandleEventModelUpdated();
    // Whether the squad can play. If not, the Play button is hidden.
    bool CanPlay() const;
    void DisconnectHandler();
    // Places topPanelRect between the squad and the upper edge of the screen.
    void PlaceTopPanel();
    void FitListToSafeArea();

    std::unique_ptr<CharacterExpoModel> model;
    engine::Ref<CharactersAlignmentControl> cardExpoView;
    engine::Ref<CharacterExpoControl> touchControl;
    engine::Ref<UICharactersListViewControl> cardHandView;
    engine::Ref<UICharactersIndicatorControl> cardTableView;
    engine::Ref<UILevelPlayControl> uiLevelPlayControl;
    engine::Ref<engine::RectTransform> topPanelRect;
    std::unique_ptr<TapSequenceAddon> tapSequenceAddon;
    std::function<bool()> additionalCheckPlay;
    bool isInitialized = false;
    // True from HideControls() to ShowControls().
    bool areControlsHidden = false;
    bool safeRectInitialized = false;

    std::shared_ptr<INetworkBroker> networkBroker;
    std::shared_ptr<foundation::ISettingsBroker> settingsBroker;
    std::shared_ptr<presentation::VirtualCameraManager> cameraManager;
    INJECTED(networkBroker, settingsBroker, cameraManager)

    ENGINE_CLASS(CharacterAlignmentManager, (engine::RectComponent),
                 (cardExpoView, touchControl, cardHandView, cardTableView, uiLevelPlayControl, topPanelRect,
                  UIPlayEvent))
};

}  // namespace battle_ui
