/*
 * Compares what the sources offer to templates with what is used, by looking at words and their
 * neighbours instead of parsing C++. Wiring splits the sources and data files into tokens; Read
 * sorts those of the sources into offers and uses, while tokens of data files count as uses at
 * once. The test collects the offers without a use, and ExpectSame demands that they agree with
 * the spare lists in both directions. Names are matched by spelling alone, so an unrelated word
 * spelt the same way counts as a use.
 */
#include <Paths.h>
#include <gtest/gtest.h>

#include <cctype>
#include <filesystem>
#include <set>
#include <span>
#include <sstream>
#include <string>
#include <string_view>
#include <vector>

#include "base/files/Files.h"

// Finds classes and members that are offered to templates, but used neither there nor in the code.
namespace {

namespace fs = std::filesystem;

using Names = std::set<std::string, std::less<>>;

// Names that are kept for future templates, separated by blanks, and why the current ones don't use them.
struct Spare {
    // ExpectSame reads just the names; the reason is there for people.
    std::string_view names, reason;
};

// The literals of one entry are joined without a separator, so each that is continued on the next
// line has to end with a blank. Otherwise two names would merge into one that doesn't exist, and
// the test would fail for all three.
constexpr Spare spareClasses[] = {
    {"ApplyCanvasScale Layout3Slice TextButtonLayout UIBackground UIBottomPanel UIChildContentScaler "
     "UIImageAspectFitter UISimpleList UIToggleSliderItem WindowPopupTopPanel",
     "our pages lie within the safe part of the screen, and layout groups give each child its size"},
    {"DestroyWhenDisable DirectActivate RoutineRestore TransformEventHandler UIHandleDimensionsChange "
     "UITurnActiveProxy",
     "our components hear themselves when their object is switched, grows or gets children"},
    {"BackWithHole2 BlinkTween BoosterPanelTween CircleProgress FilledDiscreteBar Image2UV MoveAnchorTween "
     "PauseElement RotateAnimation SpinnerWidget ToggleWithFade TutorialBubbleShowAnimHelper UIControlHider "
     "UIEnergySliderMark UIScreenBlocker ViewRotate",
     "our screens appear, turn, blink and fill in other ways"},
    {"FakeBlurMaterialHelper UIBlurBackground", "what lies behind our dialogs is dark, and not blurred"},
    {"HighQualityObject PreloadObjects", "our code hides what weak devices can't bear, and loads ahead"},
    {"AdjustCameraCenter AutoPosition3DO RectToViewport ShadowDistanceSaver SkeletalLogoAnimatorHelper "
     "UIRender3DObject UIRenderMesh UIRenderSkinnedMesh UITrail",
     "they are for figures in three dimensions, and ours are pictures"},
    {"ActiveIdleRunner AttackIndexRandomizer CameraHelper DeathRandomizer",
     "they choose among clips of one kind or move the camera with one, and our units have one of each"},
    {"ParticleAttractorLinear ParticleAttractorMove ParticleAttractorSelf ParticleAttractorSpherical",
     "our particles fly by the forces of their own system"},
    {"CharactersFixedListController GameEntityResourceLoader PriceSprites StoreSprites TextGroupLocalization",
     "they name several things in one place, and ours stand where they are used"},
    {"SpecialOfferGroup UIExitControl",
     "each offer has a countdown of its own, and the pause dialog both buttons"},
    {"DebugObject SoundLoader UIDebugGO", "tools: whoever develops a scene puts them there for a while"},
};

// Methods that templates and the markers of animations may call.
constexpr Spare spareMethods[] = {
    {"UIInventoryWindow::HideTalents UIInventoryWindow::ShowTalents UITalentsWindow::OnBackClick",
     "the tabs at the bottom of the screen lead there"},
    {"MainView::ClickChat", "the clan's page has a button for the clan's own channel"},
    {"TutorialGameController::HideTutorialText TutorialGameController::ShowTutorialText",
     "the tutor's steps show and hide what he says"},
    {"UIAbilityView::OnClicked", "its button calls the screen itself"},
    {"KelgonEntityView::Slash02 YetiGameEntityView::Slash02 SlashManagerComponent::PlayOgreSlash "
     "SlashManagerComponent::PlaySlash SlashManagerComponent::PlaySlashInCenter",
     "our clips have one blow each, and who is hit flashes already"},
    {"ShakeCameraComponent::PlayShakeCamera", "bosses shake it, whichever side they are on"},
    {"ScrollLine::SetShowHide", "lists show and hide their edges by themselves"},
    {"SequenceComposerTresset::PlayNow ViewRotate::RotateBack", "our screens begin their motions by code"},
    {"Animator::PlayState", "the engine's, for any game"},
    {"DebugObject::ClickAddOneDay SoundLoader::LoadSounds", "tools, as above"},
};

// Splits a source into words, "::" and single characters, without comments and includes.
std::vector<std::string> Split(const std::string& text) {
    // The cast matters for letters outside ASCII: their bytes may be negative as char, for which
    // isalnum is undefined.
    const auto isLetter = [](char sign) { return std::isalnum(static_cast<uint8_t>(sign)) || sign == '_'; };
    std::vector<std::string> tokens;
    for (size_t at = 0; at < text.size();) {
        const bool isLineStart = at == 0 || text[at - 1] == '\n';
        size_t end = at + 1;
        // Continues at the line break, or at the end of the text if the last line has none. A "#"
        // counts only as the first character of a line.
        if (text.compare(at, 2, "//") == 0 || (isLineStart && text[at] == '#')) {
            at = std::min(text.find('\n', at), text.size());
            continue;
        }
        // "void Panel::Close()" becomes void, Panel, ::, Close, ( and ). Quotes are tokens of
        // their own, so a name inside a string or a JSON key is found as a plain word.
        if (isLetter(text[at]))
            while (end < text.size() && isLetter(text[end])) end++;
        else if (text.compare(at, 2, "::") == 0)
            end++;
        if (!std::isspace(static_cast<uint8_t>(text[at]))) tokens.push_back(text.substr(at, end - at));
        at = end;
    }
    return tokens;
}

// Skips the gallery, because players never see its scenes.
void ForEachFile(const std::string& folder, const Names& extensions, const auto& visit) {
    // The search for the gallery begins behind the given folder, so a directory of that name
    // further up doesn't exclude everything.
    for (const auto& file : fs::recursive_directory_iterator(folder))
        if (extensions.contains(file.path().extension().string()) &&
            file.path().string().find("/gallery/", folder.size()) == std::string::npos)
            visit(Split(base::ReadFile(file.path())));
}

// The names that the sources offer to templates, and those that are used.
struct Wiring {
    Names classes;
    // Holds all tokens of the list, even commas and parentheses; the test later picks those that
    // are also in actions.
    std::vector<std::pair<std::string, std::string>> listed;  // a class, and a word from its list
    Names actions;                                            // functions without a result
    Names used;

    // The order of the folders doesn't matter, because nothing is compared before all of them are
    // read.
    Wiring() {
        const std::string root = paths::Data("/..");
        ForEachFile(root + "/src", {".h", ".cpp"}, [this](const auto& tokens) { Read(tokens); });
        ForEachFile(root + "/apps", {".h", ".cpp"}, [this](const auto& tokens) { Read(tokens); });
        ForEachFile(paths::Data(), {".json", ".txt"},
                    [this](const auto& tokens) { used.insert(tokens.begin(), tokens.end()); });
    }

    // Sorts each token by its neighbours. Declaring or defining something must not count as using
    // it, or nothing would ever be reported as unused.
    void Read(const std::vector<std::string>& tokens) {
        // At the first tokens "at - 1" wraps round to a huge index, which the check of the size
        // turns into an empty word.
        const auto look = [&](size_t at) { return at < tokens.size() ? std::string_view(tokens[at]) : ""; };
        for (size_t at = 0; at < tokens.size(); at++) {
            const std::string& word = tokens[at];
            if (word == "ENGINE_CLASS" || word == "ENGINE_CLASS_LISTS") {
                // Skips the macro's name and its parenthesis. The result is the position of the
                // closing parenthesis, which the loop's own step then passes.
                at = ReadList(tokens, at + 2);
            } else if (word.starts_with("ENGINE_")) {
                // Passes over the parenthesis and the first argument, so a class named there isn't
                // used by that.
                at += 2;
            } else if (look(at + 1) == "(" &&
                       (look(at - 1) == "void" || (look(at - 1) == "::" && look(at - 3) == "void"))) {
                // Matches "void Close(" as well as "void Panel::Close(", where void stands three
                // tokens before the name. A call such as "panel.Close(" has no void there and goes
                // on to the uses.
                actions.insert(word);
            } else if (look(at - 1) != "class" && look(at - 1) != "struct" && look(at + 1) != "::" &&
                       // Find...<T>() isn't a use, because something else has to create the component.
                       !(look(at - 1) == "<" && look(at - 2).starts_with("Find"))) {
                // A forward declaration or a qualifier such as "Panel::" doesn't get here, so a
                // class isn't kept alive by its own definitions.
                used.insert(word);
            }
        }
    }

    // Reads the members that ENGINE_CLASS lists, beginning at the class's name. Returns where the list ends.
    size_t ReadList(const std::vector<std::string>& tokens, size_t at) {
        // For a class that is already known, insert returns the present element. Elements of a set
        // stay in place, so the reference remains valid.
        const std::string& name = *classes.insert(tokens[at]).first;
        // The depth starts at 1 for the parenthesis that the caller skipped, and nested ones raise
        // it: in "(Panel, (a, b))" it goes 1, 2, 1, 0. The end of the tokens also stops the loop.
        for (int depth = 1; depth > 0 && ++at < tokens.size();) {
            depth += tokens[at] == "(" ? 1 : tokens[at] == ")" ? -1 : 0;
            listed.emplace_back(name, tokens[at]);
        }
        return at;
    }
};

// Fails for a spare name that has got a use or vanished, and for an unused name that isn't listed,
// so the lists can't become outdated unnoticed.
void ExpectSame(const Names& unused, std::span<const Spare> spares) {
    Names listed;
    for (const Spare& spare : spares) {
        std::istringstream names{std::string(spare.names)};
        for (std::string name; names >> name;) {
            listed.insert(name);
            EXPECT_TRUE(unused.contains(name))
                << name << " is used or doesn't exist any more: remove it from the list of spare names";
        }
    }
    for (const std::string& name : unused)
        EXPECT_TRUE(listed.contains(name))
            << "Nothing uses " << name << ": use it in a template, remove it, or add it to the spare names";
}

TEST(WiringTest, LeavesNothingThatNobodyCanSee) {
    const Wiring wiring;
    Names classes, methods;
    for (const std::string& name : wiring.classes)
        if (!wiring.used.contains(name)) classes.insert(name);
    // Methods are compared without their class: one use of a name counts for each class that lists
    // it. The class is added just for the report and for the spare names.
    for (const auto& [name, method] : wiring.listed)
        if (wiring.actions.contains(method) && !wiring.used.contains(method))
            methods.insert(name + "::" + method);
    ExpectSame(classes, spareClasses);
    ExpectSame(methods, spareMethods);
}

}  // namespace
