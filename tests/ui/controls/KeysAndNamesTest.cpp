/*
 * Checks which listener hears a key and which characters a text field accepts. For keys, listeners
 * register with a priority, and the shared log shows who was called and in what order, also when
 * listeners go away during a call. For names, a typed text is run through a validator in a real
 * TextInput and the remaining text is compared.
 */
#include "base/text/Utf.h"
#include "engine/text/TextInput.h"
#include "ui/UiTest.h"
#include "ui/controls/KeyController.h"
#include "ui/controls/NameValidators.h"

namespace ui {
namespace {

class Listener : public engine::Object {
public:
    Listener(std::string name, std::string& log) : name(std::move(name)), log(log) {}
    void Hear() {
        // Logs before running the callback, so the log is right even if the callback changes the
        // registrations.
        log += name;
        if (heard) heard();
    }

    std::function<void()> heard;

private:
    std::string name;
    std::string& log;
};

constexpr int escape = KeyController::escape;

void Register(Listener& listener, unsigned priority, int key = escape) {
    KeyController::RegisterHandlerWithPriority<&Listener::Hear>(key, &listener, priority);
}
void Unregister(Listener& listener, unsigned priority) {
    KeyController::UnregisterHandlerWithPriority<&Listener::Hear>(escape, &listener, priority);
}

TEST_F(UiTest, AKeyGoesToTheHighestPriority) {
    canvas.AddComponent<KeyController>();
    Listener a("a", log), b("b", log), c("c", log);
    auto d = std::make_unique<Listener>("d", log);
    Register(a, 0);
    Register(b, 3);
    Register(c, 3);
    Register(c, 3);
    // The highest priority is 5, but its listener is destroyed without unregistering. The key then
    // falls to priority 3, where c is heard once despite registering twice, and a at 0 isn't
    // reached.
    Register(*d, 5);
    EXPECT_THROW(Register(a, 10), std::out_of_range);
    d.reset();
    Key(escape);
    EXPECT_EQ(TakeLog(), "bc");
    // A handler may unregister itself without stopping the others, or one that hasn't been called yet.
    b.heard = [&] { Unregister(b, 3); };
    Key(escape);
    EXPECT_EQ(TakeLog(), "bc");
    // Registering again puts b behind c, so c can now remove b before its turn.
    Register(b, 3);
    c.heard = [&] { Unregister(b, 3); };
    Key(escape);
    EXPECT_EQ(TakeLog(), "c");
    Unregister(c, 3);
    Key(escape);
    EXPECT_EQ(TakeLog(), "a");
    Register(a, 0, '8');
    Register(a, 0, '9');
    Register(a, 0, KeyController::keypadOne + 7);
    for (const int key : {int('8'), int('9'), KeyController::keypadOne + 7}) Key(key);
    // Three keys are registered and pressed, but only two presses are heard.
    EXPECT_EQ(TakeLog(), "aa");
}

std::string TypeName(engine::TextValidator validator, const std::string& typed) {
    engine::TextInput input;
    // Line breaks have to get as far as the validator, which is what decides about them here.
    input.multiLine = true;
    input.validator = std::move(validator);
    input.Insert(typed);
    return input.GetText();
}

TEST(NamesTest, OfLettersAlone) {
    // The leading space, the digit, the second space and the sign are dropped, and each word gets
    // one capital.
    EXPECT_EQ(TypeName(EngineNameValidator, " 1jOHN  sMITH!"), "John Smith");
    // Only the first apostrophe stays, and the letter after it isn't made a capital.
    EXPECT_EQ(TypeName(EngineNameValidator, "o'ne'il 'x"), "O'neil X");
    EXPECT_EQ(TypeName(EngineNameValidator, "ёЖИК"), "Ёжик");
    // The 17 letters are cut to 15.
    EXPECT_EQ(TypeName(EngineNameValidator, "abcdefghijklmnopq"), "Abcdefghijklmno");
}

TEST(MessagesTest, HaveTenLineBreaks) {
    EXPECT_EQ(TypeName(MessageValidator, "<a>" + std::string(12, '\n') + "b"),
              "<a>" + std::string(10, '\n') + "b");
}

TEST(NamesTest, OfEveryScript) {
    EXPECT_EQ(TypeName(NameValidator, "J_o-h'n 7@#*\n<>"), "J_o-h'n 7");
    EXPECT_EQ(TypeName(NameValidator, "Ёж 名前 สวัสดี"), "Ёж 名前 สวัสดี");
    // A skin tone or a joined picture must stay whole, though it is made of several code points.
    EXPECT_EQ(TypeName(NameValidator, "a👍🏽b👩‍🚀"), "a👍🏽b👩‍🚀");
    // After 14 digits one place is left. The emoji needs more than that and is refused as a whole,
    // while the 5 still fits.
    EXPECT_EQ(TypeName(NameValidator, "12345678901234👍5"), "123456789012345");
}

}  // namespace
}  // namespace ui
