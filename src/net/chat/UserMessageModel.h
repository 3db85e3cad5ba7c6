#pragma once

#include <optional>

#include "net/chat/BaseChatMessageModel.h"

namespace net {

class Clan;
struct Profile;
enum class ClanRankEnum;

// What a player wrote.
class UserMessageModel : public BaseChatMessageModel {
public:
    // How far an own message has come to the other player of a conversation.
    enum class EnumTypeDelivery { None, Send, Delivery, Read };

    UserMessageModel(std::string_view id, base::DateTime dateTime, EnumTypeChannel typeChannel,
                     std::shared_ptr<Profile> profile, std::string message = {}, std::string localeCode = {});

    // The author, as he is now.
    std::shared_ptr<Profile> GetProfile();
    // In the player's clan; NOOB outside.
    ClanRankEnum GetRank() const;

    bool IsSingleEmoji() const { return SingleEmojiCount > 0; }
    bool IsOnlyBigEmoji() const { return SingleEmojiCount >= 1 && SingleEmojiCount <= 3; }
    bool IsTranslated() const { return TranslatedMessage.has_value(); }
    void SetTranslated(const std::string& text) { TranslatedMessage = BreakRichTextTags(text); }
    // Whether there is anything in it that a translator could read.
    virtual bool IsMaybeTranslated() const { return true; }

    const std::string ProfileID;
    // The language that the author's client speaks, if it said so.
    const std::string LocaleCode;
    // How many it has if it has nothing else, or 0.
    int32_t SingleEmojiCount = 0;
    EnumTypeDelivery TypeDelivery = EnumTypeDelivery::None;
    std::optional<std::string> TranslatedMessage;
    // The service is being asked.
    bool IsTranslating = false;

protected:
    std::string BreakRichTextTags(const std::string& text) const override { return BreakTags(text); }

private:
    std::shared_ptr<Profile> profileCached;
};

// A player's hero has learnt something.
class NewAbilityUserMessageModel : public UserMessageModel {
public:
    NewAbilityUserMessageModel(std::string_view id, base::DateTime dateTime, EnumTypeChannel typeChannel,
                               std::shared_ptr<Profile> profile, bool isByBoss);

    bool IsMaybeTranslated() const override { return false; }
    // In the player's language, with markup.
    std::string MakeText() const;

    std::string HeroName = "Axeman";
    // Both in percent; the second one is the gain.
    int32_t Power = 165;
    int32_t Delta = 0;

protected:
    std::string BreakRichTextTags(const std::string& text) const override { return text; }

private:
    const bool isByBoss;
};

// A player has won a cup, or a picture for his card.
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

    // None in the player's own invitation.
    const std::shared_ptr<net::Clan> Clan;
};

}  // namespace net
