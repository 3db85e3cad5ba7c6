#include <algorithm>
#include <thread>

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
    // Some texts hold a tagged name, and none of them reads it. The server's answer takes longer on a busy
    // machine.
    void CheckTexts(const char* scene) {
        for (int waits = 0; waits < 500; waits++) {
            if (CountTagged(scene) > 0) return;
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            Wait(0.02f);
        }
        FAIL() << scene << " shows no name";
    }

private:
    int CountTagged(const char* scene) const {
        int count = 0;
        for (const auto& root : engine.scenes.GetLast().GetRoots()) {
            for (const auto* text : root->FindComponentsBelow<engine::Text>()) {
                if (text->GetText().find(tag) == std::string::npos) continue;
                count++;
                EXPECT_FALSE(text->IsRichText()) << scene << ", " << text->GetSceneObject().name;
            }
        }
        return count;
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
