/*
 * Fills the screen of a new avatar and reveals its parts one after another. Init sets the content,
 * and OnShow builds the timed sequence, which is killed when the screen is shown again or
 * destroyed.
 */
#include "meta/cups/UINewAvatarScreen.h"

#include "engine/Engine.h"
#include "engine/text/Localization.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"

namespace meta {

ENGINE_TYPE(UINewAvatarScreen);

void UINewAvatarScreen::Init(const std::string& avatar) {
    iconImage->SetAvatar(avatar);
    const net::Profile& profile = *net::Account::Instance->profile;
    usernameText->SetText(profile.name);
    profile.AdjustTextForList(usernameText);
    // An avatar without a translated message gives an empty string, which hides the message object
    // below.
    const std::string message =
        engine::Engine::Get().localization.Translate("CUPS/MSG_" + avatar).value_or("");
    messageObject->SetActive(!message.empty());
    messageText->SetText(message);
}

void UINewAvatarScreen::OnShow(bool animated) {
    struct Moment {
        float wait;
        const engine::Ref<ui::UITween>& tween;
    };
    // Each wait counts from the previous step, so the parts appear after 0.15, 0.5, 0.65, 0.8,
    // 0.8, 0.95 and 1.1 seconds.
    const Moment moments[] = {{0.15f, congratulationTween}, {0.35f, newIconTween}, {0.15f, iconCupTween},
                              {0.15f, userNameTween},       {0, effectTween},      {0.15f, descriptionTween},
                              {0.15f, buttonTween}};
    UIControl::OnShow(animated);
    sequence.Kill();
    const engine::Sequence steps = engine::MakeSequence();
    for (const auto& [wait, tween] : moments) {
        tween->Hide(false);
        // The callback copies the Ref, as the array is gone by the time it runs.
        steps.AppendInterval(wait).AppendCallback(this, [tween, animated] { tween->Show(animated); });
    }
    sequence = steps;
}

void UINewAvatarScreen::OnDestroyed() {
    sequence.Kill();
    UIControl::OnDestroyed();
}

}  // namespace meta
