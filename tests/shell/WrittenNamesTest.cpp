#include <fmt/format.h>

#include <algorithm>
#include <chrono>
#include <vector>

#include "base/json/JsonExtensions.h"
#include "shell/SceneFixture.h"

// Names of players and clans are never parsed as markup, on any screen. Emoji in clans' names are shown.

namespace {

using base::JsonType, base::JsonValue, base::JsonWriter;

// The game itself never uses this tag.
constexpr std::string_view tag = "<mspace=2em>";
constexpr std::string_view emoji = "🔥";

// Copies a value, and puts the tag before the names of players and clans and the texts about them. Those of
// clans also get an emoji.
void WriteTagged(JsonWriter& writer, const JsonValue& value, std::string_view key = {}) {
    if (value.Type() == JsonType::Array) {
        writer.StartArray();
        for (int32_t i = 0; i < value.Count(); i++) WriteTagged(writer, value[i], key);
        return writer.EndArray();
    }
    if (value.Type() != JsonType::Object) return CopyValue(writer, value);
    const bool isSomebody = key == "profile" || value.Find("avatar") || value.Find("emblem");
    constexpr std::string_view written[] = {"name", "clan", "title"};
    WriteObject(writer, [&] {
        for (const auto [name, member] : value.Members()) {
            writer.Name(name);
            const bool isWritten = isSomebody && std::ranges::count(written, name) > 0;
            const bool isOfClan = name == "clan" || value.Find("emblem");
            if (isWritten && member.Type() == JsonType::String)
                writer.Value(fmt::format("{}{}{}", tag, isOfClan ? emoji : "", member.AsString()));
            else
                WriteTagged(writer, member, name);
        }
    });
}

std::string Tagged(const std::string& text) {
    const base::JsonDocument document(text, base::JsonSyntax::Relaxed);
    JsonWriter writer;
    WriteTagged(writer, document.Root());
    return writer.ToString();
}

struct WrittenNamesTest : SceneFixture {
    std::vector<const engine::Text*> FindTagged() const {
        std::vector<const engine::Text*> found;
        for (const auto& root : engine.scenes.GetLast().GetRoots())
            for (const auto* text : root->FindComponentsBelow<engine::Text>())
                if (text->GetText().find(tag) != std::string::npos) found.push_back(text);
        return found;
    }
    // Checks that tagged names are shown, but only by texts without markup.
    void CheckTexts(const char* scene) {
        // Chat messages are prepared on another thread.
        WaitUntil([this] { return !FindTagged().empty(); });
        const auto found = FindTagged();
        for (const auto* text : found) {
            EXPECT_FALSE(text->IsRichText()) << scene << ", " << text->GetSceneObject().name;
            EXPECT_TRUE(text->GetSprites() || text->GetText().find(emoji) == std::string::npos)
                << scene << ", " << text->GetSceneObject().name;
        }
    }
};

TEST_F(WrittenNamesTest, AreNoMarkup) {
    for (const char* part : {"player", "duels", "clans"})
        Update(Tagged(base::ReadFile(paths::Scenes("/account/") + part + ".json")));
    for (const char* scene : {"boss-records", "chat",          "chat-list",     "chat-private",
                              "clan",         "clan-players",  "clans",         "cup-avatar",
                              "leaders",      "leaders-duels", "leaders-stars", "leaders-survival",
                              "link-account", "players",       "profile",       "profile-battles",
                              "profile-clan", "profile-other", "tournament",    "tournament-clans"}) {
        Open(scene, &Tagged);
        CheckTexts(scene);
    }
    // The opponents' names are only visible in their list.
    Open("arena", &Tagged);
    Do("touch DuelsCard");
    Wait(1);
    Do("touch Duels/List");
    Wait(1);
    CheckTexts("arena");
}

}  // namespace
