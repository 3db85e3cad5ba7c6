/*
 * Checks the news screen: what it lists, and that leaving it tells the server once that the news
 * has been read. Most tests open a prepared scene, replace the account's list through Update and
 * compare the visible text or the requests sent.
 */
#include "net/news/NewsChannel.h"
#include "shell/SceneFixture.h"
#include "shell/popups/UINewsScreen.h"

namespace shell {
namespace {

struct NewsScreenTest : SceneFixture {
    static bool HasNews() { return net::Account::Instance->newsChanel->HasNews(); }
    static std::string List(const char* entries) {
        return std::string(R"({ "profile": { "newsChannel": { "list": [)") + entries + "] } } }";
    }
};

// The whole request with its line end, so a second request would make the comparison fail. The id
// belongs to the news of the prepared scene.
constexpr char read[] = R"({"cmd":"MarkNewsAsRead","id":"7"})"
                        "\n";

TEST_F(NewsScreenTest, ListsWhatTheServerTells) {
    Open("news");
    Update(List(
        R"({ "id": "3", "title": "C", "text": "c" }, { "id": "2", "title": "B", "text": "b", "read": true },
                   { "id": "1", "title": "A", "text": "a" })"));
    // The exclamation mark stands at entries without "read", here 3 and 1.
    EXPECT_EQ(See("Rows"), "C\nc\n!\nB\nb\nA\na\n!\n");
}

TEST_F(NewsScreenTest, ShowsEmoji) {
    Open("news");
    Update(List(R"({ "id": "1", "title": "🎉 A", "text": "🔥 a" })"));
    // Emoji are drawn as sprites, so each text must have some, except the mark of an unread entry.
    for (const auto* text : Find<UINews>().GetSceneObject().FindComponentsBelow<engine::Text>())
        EXPECT_TRUE(text->GetSprites() || text->GetText() == "!") << text->GetText();
}

TEST_F(NewsScreenTest, ClosesWhenTheServerKnowsThatTheyAreRead) {
    Open("news");
    const auto& screen = Find<UINewsScreen>();
    Do("touch Read");
    EXPECT_EQ(TakeSent(), read);
    Wait(0.1f);
    EXPECT_TRUE(screen.IsHidden());
    EXPECT_EQ(TakeSent(), "");
}

TEST_F(NewsScreenTest, HasBeenReadHoweverItIsLeft) {
    Open("news");
    Find<UINewsScreen>().Hide();
    EXPECT_EQ(TakeSent(), read);
    EXPECT_FALSE(HasNews());
}

TEST_F(NewsScreenTest, JustClosesWithoutNews) {
    Open("news");
    // With an empty list there is nothing to mark, so the button closes the screen at once and
    // sends no request.
    Update(List(""));
    const auto& screen = Find<UINewsScreen>();
    Do("touch Read");
    EXPECT_TRUE(screen.IsHidden());
    EXPECT_EQ(TakeSent(), "");
}

}  // namespace
}  // namespace shell
