/*
 * Starts the support desk as the game does and checks which language, player and tickets its
 * screen shows. The fixture supplies the dialogs and settings as services and points the screen to
 * a file with prepared tickets. Both that path and the language are global, so the constructor
 * sets the one and the destructor restores the other.
 */
#include "Menus.h"
#include "foundation/formatting/Terms.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/support/SupportDeskStartProcessor.h"
#include "net/shell/OpenedPush.h"
#include "shell/SceneFixture.h"
#include "ui/dialogs/UIControlStack.h"

namespace meta {
namespace {

struct SupportDeskTest : SceneFixture {
    SupportDeskTest() {
        const auto services = std::make_shared<foundation::IoCContainer>();
        services->RegisterSingleton<ui::IUIBroker, Menus>();
        services->RegisterSingleton<foundation::ISettingsBroker, PlainSettings>();
        foundation::ObjectExtensions::SetActive(services);
        Open("buying");
        // Set anew for each test, because a test may point it to a file that doesn't exist.
        SupportDeskScreen::ticketsFile = paths::Scenes("/tickets/support.json");
    }
    ~SupportDeskTest() override {
        // The scene goes first, while its objects can still reach the services.
        engine.scenes.Load("Empty");
        foundation::ObjectExtensions::SetActive(nullptr);
        foundation::Terms::SetLanguage("en");
    }

    SupportDeskScreen& Start(bool goToLastTicket) {
        processor.StartSupportDesk(goToLastTicket);
        Wait(0.2f);
        return *ui::UIControlStack::GetActive()->GetControl<SupportDeskScreen>();
    }

    SupportDeskStartProcessor processor;
};

TEST_F(SupportDeskTest, SpeaksTheNearestLanguage) {
    // "uk" expects what "en" before it gave, and "ja" what "ru" gave, so keep the order when you
    // add a language.
    const std::pair<const char*, const char*> languages[] = {
        {"en", "English"}, {"uk", "English"}, {"pt-BR", "Portuguese"}, {"ru", "Russian"}, {"ja", "Russian"}};
    for (const auto& [language, locale] : languages) {
        engine.localization.SetLanguage(language, {});
        EXPECT_EQ(Start(false).GetSettings().locale, locale);
        // The locale and the visible texts are separate: "ja" reports Russian as its locale, but
        // its rows don't begin with the Russian words.
        EXPECT_EQ(See("Rows").starts_with("У меня"), std::string_view(language) == "ru");
    }
    // Most of these languages have no translated texts, which is logged.
    complaints.clear();
    // Each start has closed the screen of the previous one.
    EXPECT_EQ(ui::UIControlStack::GetActive()->GetStack(true).size(), 1u);
    processor.CloseSupportDesk();
    EXPECT_TRUE(ui::UIControlStack::GetActive()->IsEmpty());
}

TEST_F(SupportDeskTest, KnowsThePlayerAndShowsHisTickets) {
    // Starting the desk must use up this flag, or the same push would count again.
    net::OpenedPush::isAboutSupportDesk = true;
    Start(true);
    EXPECT_FALSE(net::OpenedPush::isAboutSupportDesk);
    EXPECT_TRUE(See("Identity").starts_with("Player1002, 1002"));
    EXPECT_NE(See("Rows").find("A tower counts two stars"), std::string::npos);
    // The help also works if the file with the player's tickets is missing.
    SupportDeskScreen::ticketsFile = "/nowhere";
    Start(true);
    EXPECT_EQ(See("Rows").find("A tower counts two stars"), std::string::npos);
    // Without tickets the rows still hold the general help.
    EXPECT_NE(See("Rows"), "");
}

}  // namespace
}  // namespace meta
