#include <algorithm>
#include <chrono>
#include <thread>
#include <vector>

#include "base/json/JsonExtensions.h"
#include "shell/SceneFixture.h"

// What players and clans are called is never read as markup, on whatever screen it stands.

namespace {

using base::JsonType, base::JsonValue, base::JsonWriter;

// Nothing of the game writes it.
constexpr std::string_view tag = "<mspace=2em>";

// A copy in which the names of all players and clans, and what they say of themselves, begin with the tag.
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
            if (isWritten && member.Type() == JsonType::String)
                writer.Value(std::string(tag) + std::string(member.AsString()));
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
    // Some texts hold a tagged name, and none of them reads it.
    void CheckTexts(const char* scene) {
        // Another thread prepares what was written in the chat.
        for (int i = 0; i < 5000 && FindTagged().empty(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            engine.Step(0.02f);
        }
        const auto found = FindTagged();
        for (const auto* text : found)
            EXPECT_FALSE(text->IsRichText()) << scene << ", " << text->GetSceneObject().name;
        EXPECT_FALSE(found.empty()) << scene;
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
    // Opponents stand behind a button.
    Open("arena", &Tagged);
    Do("touch DuelsCard");
    Wait(1);
    Do("touch Duels/List");
    Wait(1);
    CheckTexts("arena");
}

}  // namespace
