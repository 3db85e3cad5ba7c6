/*
 * Reads one large document into a fresh account, writes the account out as text and uses that text
 * to judge the reading. The tests compare it with kept files, let views fail during the reading,
 * leave out one leaf of the document at a time, and look for members that got no value. They rely
 * on each reading starting from the same state, so static values are reset before the account is
 * made.
 */
#include <Paths.h>
#include <cstdlib>
#include <set>

#include "base/files/Files.h"
#include "engine/scene/SceneObject.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/AccountFixture.h"
#include "net/account/AccountText.h"
#include "net/account/Activities.h"
#include "net/ads/AdsBonuses.h"
#include "net/campaign/BonusesManager.h"
#include "net/chat/ChatManager.h"
#include "net/daily/DailyTasksManager.h"
#include "net/duels/DuelsManager.h"
#include "net/heroes/HeroManager.h"

namespace net {
namespace {

using base::JsonType;
using base::JsonValue;
using Lines = std::set<std::string>;

// Reads a document that has a distinct value for each member of an account.
struct WholeAccountTest : AccountFixture {
    // Resets the static values, which outlive an account.
    static void ForgetTheLast() {
        foundation::OpenPreferences(":memory:");
        foundation::ApplicationSettings::IsDamageTextActive.SetDefault(false);
        // A static value that an account reads must be reset here. Otherwise it would survive from
        // the previous reading, and a document without its key would give the same text, as if
        // nobody read that key.
        for (int32_t* lock :
             {&Activities::DuelsLockValue, &Activities::SurvivalLockValue, &Activities::BaloonLockValue,
              &Activities::TowerCoinsLockValue, &Activities::ClansLockValue, &Activities::ShopLockValue,
              &Activities::TalentsLockValue})
            *lock = 0;
        // Resets what all free bonuses share; prices and the chest's own members follow
        // separately.
        const auto forget = [](AdsBonuses::FreeBase& bonus) {
            bonus.Count = 0;
            bonus.ResetTime = base::MinDateTime;
        };
        for (auto* bonus : {&AdsBonuses::ClanStar, &AdsBonuses::SurvivalLife, &AdsBonuses::ClanBossFight})
            forget(*bonus);
        for (auto* bonus : {&AdsBonuses::Gold, &AdsBonuses::Exp}) {
            forget(*bonus);
            bonus->Price.Value = 0;
        }
        forget(AdsBonuses::Chest);
        AdsBonuses::Chest.Chest = {};
        AdsBonuses::Chest.HasAd = false;
        AdsBonuses::chestResetTime = base::MinDateTime;
    }
    // The order matters: the static values are reset first, then the account is replaced, and the
    // duel is entered on the new account before its data arrives.
    AccountText Read(const JsonValue& data) {
        ForgetTheLast();
        Account::Instance = std::make_shared<Account>();
        // During a duel, the account doesn't request new opponents.
        Mine().duelsManager->DuelEnter();
        Mine().UpdateData(data, true);
        return WriteAccount(Mine());
    }
    // The result owns its strings, so the parsed document may end with this call.
    AccountText Read(std::string_view json) {
        const base::JsonDocument data(json);
        return Read(data.Root());
    }

    const base::JsonDocument document{base::ReadFile(paths::Tests("/net/data/account.json"))};
};

// Takes "a 1\nb 2\n" apart into "a 1" and "b 2". Order and repetition are lost, and text after the
// last line break is ignored, which is enough because MemberLines ends each line with one.
Lines LinesOf(const std::string& text) {
    Lines lines;
    for (size_t begin = 0, end; (end = text.find('\n', begin)) != std::string::npos; begin = end + 1)
        lines.insert(text.substr(begin, end - begin));
    return lines;
}

TEST_F(WholeAccountTest, ReadsAsItDid) {
    // Setting the variable to anything, even an empty text, rewrites the kept files with the
    // current result. The comparison then reads what was just written.
    const bool takesOver = std::getenv("ZELVAN_KEEP_ACCOUNT") != nullptr;
    // The loop refers to a member of the returned object, which keeps that whole object alive
    // until the loop ends.
    for (const auto& [family, text] : Read(document.Root()).families) {
        const std::string path = paths::Tests("/net/data/account/") + family + ".txt";
        if (takesOver) base::WriteFile(path, text);
        // Comparing both ways shows a changed value twice, with its old line as "was" and its new
        // one as "is".
        const Lines now = LinesOf(text), kept = LinesOf(base::ReadFile(path));
        for (const std::string& line : kept)
            if (!now.contains(line)) ADD_FAILURE() << family << " was: " << line;
        for (const std::string& line : now)
            if (!kept.contains(line)) ADD_FAILURE() << family << " is:  " << line;
    }
}

// A single broken view must not make every log-in fail.
TEST_F(WholeAccountTest, IsReadEvenIfAViewFails) {
    const auto check = [&](const char* name, auto& event) {
        int calls = 0;
        engine::SceneObject& view = engine::SceneObject::Create("View");
        event.Add(&view, [&](auto&&...) {
            // Counts before throwing. Without the count, an event that is never raised would pass
            // as one whose failure was caught.
            calls++;
            throw std::runtime_error("The view has failed");
        });
        EXPECT_NO_THROW(Read(document.Root())) << name;
        EXPECT_GT(calls, 0) << name;
        // The events outlive the account, so the failing view is removed before the next check
        // begins.
        engine::DestroyNow(&view);
    };
    check("EventBonusesUpdated", BonusesManager::EventBonusesUpdated);
    check("eventTasksUpdated", DailyTasksManager::eventTasksUpdated);
    check("EventHeroesUpdated", HeroManager::EventHeroesUpdated);
    check("DuelsManager::EventUpdated", DuelsManager::EventUpdated);
    check("EventPassInited", DuelsManager::EventPassInited);
    check("EventPassUpdated", DuelsManager::EventPassUpdated);
    check("UpdatedForNotification", ChatManager::UpdatedForNotification);
    check("profileUpdated", SharedProfiles::profileUpdated);
}

// Copies a document without one of its leaves.
class Cutter {
public:
    // Leaves are counted from 0 in document order. In {"a":1,"b":{"c":2,"d":[]}} they are /a, /b/c
    // and /b/d, so leaf 1 gives {"a":1,"b":{"d":[]}}.
    explicit Cutter(int leaf) : left(leaf) {}

    void Copy(const JsonValue& value, const std::string& path = "") {
        if (value.Type() == JsonType::Object) {
            writer.StartObject();
            for (const auto [name, member] : value.Members()) {
                const std::string place = path + "/" + std::string(name);
                // Decided before the name is written, since a name without a value would break the
                // copy.
                if (IsCut(member, place)) continue;
                writer.Name(name);
                Copy(member, place);
            }
            writer.EndObject();
        } else if (value.Type() == JsonType::Array) {
            writer.StartArray();
            for (int32_t i = 0; i < value.Count(); i++) {
                const std::string place = path + "/" + std::to_string(i);
                // Later items move up by one in the copy, while the paths keep counting as in the
                // source.
                if (!IsCut(value[i], place)) Copy(value[i], place);
            }
            writer.EndArray();
        } else {
            CopyValue(writer, value);
        }
    }

    base::JsonWriter writer;
    // The path of the leaf, or an empty text if the document has fewer leaves.
    std::string cut;

private:
    // An object or array with content isn't a leaf and doesn't use up the count; an empty one
    // does. With left = 2, two leaves pass and the third is cut. After that the count is negative,
    // so no other leaf is cut.
    bool IsCut(const JsonValue& value, const std::string& path) {
        const bool isBranch = value.Type() == JsonType::Object || value.Type() == JsonType::Array;
        if ((isBranch && value.Count() > 0) || left-- != 0) return false;
        cut = path;
        return true;
    }

    // How many leaves still pass before the cut.
    int left;
};

TEST_F(WholeAccountTest, MissesEachKeyOfTheDocument) {
    const auto whole = Read(document.Root()).families;
    // The number of leaves isn't known beforehand. A path starts with "/", so an empty one means
    // that the leaves have run out.
    for (int leaf = 0;; leaf++) {
        Cutter cutter(leaf);
        cutter.Copy(document.Root());
        if (cutter.cut.empty()) break;
        try {
            // Equal text means that the leaf made no difference. A value in the document must
            // therefore differ from what the account has without it, or its key is reported
            // although it is read.
            if (Read(cutter.writer.ToString()).families == whole)
                ADD_FAILURE() << "Nobody reads " << cutter.cut;
        } catch (const std::exception&) {
            // The account can't be read without this leaf.
        }
    }
}

TEST_F(WholeAccountTest, HasAValueForEachMember) {
    // These two are on until the server turns them off.
    const std::set<std::string> switchedOff = {"net::Account.PushEnabled", "net::Account.UseNameValidation"};
    // The blank account shows which lines are there without any data from the server.
    const AccountText blank = Read("{}"), whole = Read(document.Root());
    // The two sides must differ: a normal member needs a value, and the two switches must have
    // none, because false isn't written. The document therefore has to turn both off.
    for (const auto& [member, hasValue] : whole.members)
        EXPECT_NE(hasValue, switchedOff.contains(member)) << "No value for " << member;
    for (const auto& [family, text] : whole.families) {
        // Throws if the blank account lacks a family, so each family must be present even when it
        // has no lines. A line found in both texts is a default that the document didn't change.
        const Lines unread = LinesOf(blank.families.at(family));
        for (const std::string& line : LinesOf(text))
            EXPECT_FALSE(unread.contains(line)) << "No value for " << line;
    }
}

}  // namespace
}  // namespace net
