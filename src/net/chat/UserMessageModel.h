#pragma once

#include <optional>

#include "net/chat/BaseChatMessageModel.h"

namespace net {

class Clan;
struct Profile;
enum class ClanRankEnum;

// A message that a player wrote.
class UserMessageModel : public BaseChatMessageModel {
public:
    // The delivery state of the player's own messages in a conversation.
    enum class EnumTypeDelivery { None, Send, Delivery, Read };

    UserMessageModel(std::string_view id, base::DateTime dateTime, EnumTypeChannel typeChannel,
                     std::shared_ptr<Profile> profile, std::string message = {}, std::string localeCode = {});

    // The current profile of the author.
    std::shared_ptr<Profile> GetProfile();
    // The author's rank in the player's clan; NOOB if the author isn't a member.
    ClanRankEnum GetRank() const;

    bool IsSingleEmoji() const { return SingleEmojiCount > 0; }
    bool IsOnlyBigEmoji() const { return SingleEmojiCount >= 1 && SingleEmojiCount <= 3; }
    bool IsTranslated() const { return TranslatedMessage.has_value(); }
    void SetTranslated(const std::string& text) { TranslatedMessage = BreakRichTextTags(text); }
    // Whether the message contains text that can be translated.
    virtual bool IsMaybeTranslated() const { return true; }

    const std::string ProfileID;
    // The language of the author's client; may be empty.
    const std::string LocaleCode;
    // The number of emoji if there is nothing else in the message, otherwise 0.
    int32_t SingleEmojiCount = 0;
    EnumTypeDelivery TypeDelivery = EnumTypeDelivery::None;
    std::optional<std::string> TranslatedMessage;
    // True while a translation is being requested.
    bool IsTranslating = false;

protected:
    std::string BreakRichTextTags(const std::string& text) const override { return BreakTags(text); }

private:
    std::shared_ptr<Profile> profileCached;
};

// A message about a hero who has gained a new ability.
class NewAbilityUserMessageModel : public UserMessageModel {
public:
    NewAbilityUserMessageModel(std::string_view id, base::DateTime dateTime, EnumTypeChannel typeChannel,
                               std::shared_ptr<Profile> profile, bool isByBoss);

    bool IsMaybeTranslated() const override { return false; }
    // In the player's language, with markup.
    std::string MakeText() const;

    std::string HeroName = "Axeman";
    // The ability's new power, and how much it has gained. Both are in percent.
    int32_t Power = 165;
    int32_t Delta = 0;

protected:
    std::string BreakRichTextTags(const std::string& text) const override { return text; }

private:
    const bool isByBoss;
};

// A message about a cup or an avatar that a player has won.
class NewCupUserMessageModel : public UserMessageModel {
public:
    NewCupUserMessageModel(std::string_view id, base::DateTime dateTime, EnumTypeChannel typeChannel,
                           std::shared_ptr<Profile> profile, std::string cup);

    bool IsMaybeTranslated() const override { return false; }
    std::string MakeText() const;

    const std::string Cup;

protected:
    std::string BreakRichTextTags(const std::string& text) const override { return text; }
};

class InviteClanMessageModel : public UserMessageModel {
public:
    InviteClanMessageModel(std::string_view id, base::DateTime dateTime, EnumTypeChannel typeChannel,
                           std::shared_ptr<Profile> profile, std::string message,
                           std::shared_ptr<net::Clan> clan);

    bool IsMaybeTranslated() const override { return false; }

    // Null in the player's own invitation, and if the server's data is incomplete.
    const std::shared_ptr<net::Clan> Clan;
};

}  // namespace net
