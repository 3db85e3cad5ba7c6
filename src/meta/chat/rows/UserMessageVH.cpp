/*
 * Shows one player message in two passes. UpdateViews fills in the texts, switches the optional
 * parts on or off and colors the bubble; UpdateSize then measures what is active and stacks it
 * from the top down. The second pass reads the active state of the text, the translate button and
 * the rank, so it has to run after the first. Heights are added up as positive distances from the
 * top of the bubble. Subclasses can insert a picture or a foot through the virtual methods, whose
 * defaults take no room.
 */
#include "meta/chat/rows/UserMessageVH.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"
#include "net/clans/ClanRankEnum.h"
#include "ui/controls/NameValidators.h"
#include "ui/emoji/EmojiAssetManager.h"

namespace meta {

using foundation::SetActiveIfNot;

ENGINE_TYPE(UserMessageVH);

namespace {

// The margins of the bubble in its container. The left one contains the avatar.
constexpr float avatarWidth = 145, outerRight = 15;
// The padding inside the bubble.
constexpr float side = 32, top = 18, bottom = 18;

// Places a rectangle below the previous ones and adds its height to "height".
void PlaceBelow(engine::RectTransform& rect, float left, float& height, float width, float own) {
    // Distances are counted downwards, but y points up, hence the minus. With a height of 18, a
    // name of 57 is put at y = -18 and the height becomes 75.
    rect.SetAnchoredPosition({left, -height});
    rect.SetSizeDelta({width, own});
    height += own;
}

}  // namespace

void UserMessageVH::UpdateViews(const net::MessageRow& row) {
    BaseMessageVH::UpdateViews(row);
    net::UserMessageModel& message = GetMessage();
    textContent->SetText(message.GetPrepareMessage(), message.SingleEmojiCount);
    // UpdateSize takes this active state as the sign that there is text to measure and place.
    SetActiveIfNot(&textContent->GetSceneObject(), !message.GetOriginalMessage().empty());
    SetActiveIfNot(&separateLine->GetSceneObject(), message.IsTranslated());
    SetActiveIfNot(&translatedTextContent->GetSceneObject(), message.IsTranslated());
    if (message.IsTranslated())
        translatedTextContent->SetText(
            ui::EmojiAssetManager::Instance().Process(*message.TranslatedMessage).text, 0);
    // While a translation is awaited, the button stays visible but can't be pressed again, and its
    // icon gives way to the waiting sign.
    translateButton->SetWaiterActive(message.IsTranslating);
    translateButton->SetInteractable(!message.IsTranslating);
    SetActiveIfNot(translateIcon.Get(), !message.IsTranslating);
    // The menu translates any message, so the waiting sign is also shown where no button is offered.
    SetActiveIfNot(&translateButton->GetSceneObject(), message.IsTranslating || IsTranslationOffered());

    using enum net::UserMessageModel::EnumTypeDelivery;
    // Other messages get None, whatever delivery state their model holds.
    const bool isTicked =
        message.IsMy && message.TypeChannel == net::BaseChatMessageModel::EnumTypeChannel::Private;
    timeAndNotification->SetTime(message.DateTime);
    timeAndNotification->SetNotificationDelivery(isTicked ? message.TypeDelivery : None);
    ShowAuthor();
    ShowBubble();
}

// Translations are offered only for messages in another language than the player's.
bool UserMessageVH::IsTranslationOffered() const {
    const net::UserMessageModel& message = GetMessage();
    const auto account = net::Account::Instance;
    // The codes are compared in upper case, so "en" and "EN" count as the same language. Without
    // an account nothing is offered.
    return account && account->UseTranslator && message.IsMaybeTranslated() && !message.IsTranslated() &&
           !message.IsSingleEmoji() && !message.IsMy &&
           ui::ToUpperCase(message.LocaleCode) !=
               ui::ToUpperCase(engine::Engine::Get().localization.GetLanguage());
}

// For messages that aren't heads this returns early and leaves old values in the name, level and
// rank. That does no harm, because UpdateSize reads them only for heads.
void UserMessageVH::ShowAuthor() {
    const auto profile = GetMessage().GetProfile();
    SetActiveIfNot(&avatar->GetSceneObject(), IsHead());
    SetActiveIfNot(&nameContent->GetSceneObject(), IsHead());
    if (!IsHead()) return;
    userName->SetText(profile->name);
    profile->AdjustTextForChat(userName);
    // Levels are stored counting from 0, so a stored 9 is shown as 10.
    levelText->SetText(std::to_string(profile->level + 1));
    cupImage->SetAvatar(profile->avatar);
    const net::ClanRankEnum own = GetMessage().GetRank();
    const bool hasRank = GetMessage().TypeChannel == net::BaseChatMessageModel::EnumTypeChannel::Clan &&
                         own != net::ClanRankEnum::NOOB;
    SetActiveIfNot(&rank->GetSceneObject(), hasRank);
    if (hasRank) rank->Set(own);
}

// Colors the bubble by its author. Only the first of a player's consecutive messages has a sharp corner.
void UserMessageVH::ShowBubble() {
    constexpr engine::Color paper(0.965f, 0.918f, 0.816f, 1), own(0.812f, 0.925f, 0.706f, 1),
        staff(0.867f, 0.82f, 0.98f, 1);
    const net::UserMessageModel& message = GetMessage();
    // The order matters: the player's own message keeps its own color even if the player is an
    // admin or moderator.
    const engine::Color& color = message.IsMy                                  ? own
                                 : GetMessage().GetProfile()->IsAdminOrModer() ? staff
                                                                               : paper;
    background->SetColor(color);
    corner->SetColor(color);
    SetActiveIfNot(&corner->GetSceneObject(), message.IsFirstSameID);
    corner->GetRect().SetPlace(message.IsMy ? "topRight 40 40" : "topLeft 40 40");
}

void UserMessageVH::UpdateSize() {
    constexpr float mostWidth = 1300, leastHeight = 88, leastHeightOfHead = 158;
    constexpr float nameHeight = 57, rankWidth = 65, buttonWidth = 74, lineHeight = 21;
    // The width left for the text. A row 1500 wide is cut to 1300; minus 145, 15 and twice 32,
    // that leaves 1076 if there is no picture.
    const float maxWidth =
        std::min(GetRect().GetSize().x, mostWidth) - avatarWidth - outerRight - 2 * side - GetItemWidth();
    const bool isHead = IsHead();
    const bool hasButton = translateButton->GetSceneObject().IsActive();
    const bool isTranslated = GetMessage().IsTranslated();
    const bool hasText = textContent->GetSceneObject().IsActive();
    // Reserve room for the time after the last line of text, but not beside a picture.
    const float timeWidth = GetItemWidth() > 0 ? 0 : timeAndNotification->GetWidth();

    // The time follows the last text, so room for it is reserved in the translation if there is
    // one, otherwise in the original. The original is told about the button only without a name
    // line; a head makes room for it there.
    glm::vec2 text{0}, translation{0};
    if (hasText)
        text = textContent->CalculatePreffered(maxWidth, isTranslated ? 0 : timeWidth, hasButton && !isHead);
    if (isTranslated) translation = translatedTextContent->CalculatePreffered(maxWidth, timeWidth, false);
    float width = std::max({text.x, translation.x, GetLeastWidth()});
    if (isHead) {
        const bool hasRank = rank->GetSceneObject().IsActive();
        // Rank and button share the line with the name and are never squeezed out by it. With 1076
        // available and both shown, the name gets at most 1076 - 65 - 74 = 937. A name measured as
        // 300 takes 301, and the bubble becomes at least 301 + 139 = 440 wide.
        const float most = maxWidth - (hasRank ? rankWidth : 0) - (hasButton ? buttonWidth : 0);
        const float name = std::min(userName->Measure().x + 1, most);
        userName->GetRect().SetSizeDelta({name, userName->GetRect().GetSizeDelta().y});
        static_cast<engine::RectTransform&>(rank->GetSceneObject().GetTransform())
            .SetAnchoredPosition({name + 10, 0});
        width = std::max(width, name + maxWidth - most);
    }
    // With a picture the bubble takes the full width, however short the text is.
    if (GetItemWidth() > 0) width = maxWidth;
    // Adds 1, because a width that is rounded down would wrap the lines again.
    width = std::min(width + 1, maxWidth);

    float height = top;
    if (isHead) PlaceBelow(*nameContent, side, height, width, nameHeight);
    // The picture starts level with the first text, below the name if there is one.
    const float itemTop = height;
    if (hasText) PlaceBelow(textContent->GetRect(), side + GetItemWidth(), height, width, text.y);
    if (isTranslated) {
        PlaceBelow(*separateLine, side, height, width, lineHeight);
        PlaceBelow(translatedTextContent->GetRect(), side, height, width, translation.y);
    }
    // Picture and text stand side by side, so the taller one counts, not their sum. From 75, a
    // text of 60 ends at 135 and a picture of 200 at 275, so the height becomes 275.
    height = std::max(height, itemTop + PlaceItem(itemTop));
    height += PlaceFoot(height) + bottom;
    // A head with one line of 40 comes to 18 + 57 + 40 + 18 = 133 and is raised to 158.
    height = std::max(height, isHead ? leastHeightOfHead : leastHeight);

    // Anchor and pivot share this edge, so a wider bubble grows away from its own side of the row.
    const float edge = GetMessage().IsMy ? 1.0f : 0.0f;
    container->SetAnchorMin({edge, 0});
    container->SetAnchorMax({edge, 1});
    container->SetPivot({edge, 0.5f});
    container->SetAnchoredPosition({0, 0});
    // Adds back what maxWidth left out, so the widest text of 1076 gives 1300 again. The vertical
    // anchors span the row, so a height of 0 here means the full height of the row.
    container->SetSizeDelta({width + GetItemWidth() + 2 * side + avatarWidth + outerRight, 0});
    GetRect().SetSize(1, height);
}

}  // namespace meta
