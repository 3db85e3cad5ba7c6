/*
 * Makes one mistake at a time in a temporary copy of the shipped tables and checks that reading
 * them fails with a message that names the file and the place. Read changes a file, reads the
 * tables and writes the file back, so that the cases don't affect one another. Texts to search for
 * and expected messages both go through Pattern, which lets values vary, so that a new price in
 * the tables doesn't break a case. At the end, tables without a mistake are read, to show that the
 * refusals come from the mistakes.
 */
#include "server/Tables.h"

#include <Paths.h>
#include <fmt/format.h>
#include <unistd.h>

#include <filesystem>
#include <regex>

#include "base/files/Files.h"
#include "server/Player.h"

namespace server {
namespace {

// Returns a pattern for this text, in which prices and other values can be any number.
std::regex Pattern(const std::string& text) {
    // The first expression finds what could have a meaning in a pattern. The second finds digits
    // behind a space or an opening bracket, where values stand. Digits in names such as gems1200,
    // behind # or behind a quotation mark don't match, so they have to be the same.
    static const std::regex special(R"([^\w\s])"), number(R"(([ [])\d+)");
    // Escaping comes first, because it would otherwise change the \d+ that is put in for numbers.
    // For example, [50, 90] becomes \[50\, 90\] and then \[\d+\, \d+\], which also finds [5, 120].
    return std::regex(std::regex_replace(std::regex_replace(text, special, R"(\$&)"), number, R"($1\d+)"));
}

// A copy of the shipped tables, in which a mistake can be made.
struct TablesTest : testing::Test {
    TablesTest() {
        // Loads the characters.
        ReadRules();
        // A run that was interrupted can have left a folder with the same number, and copying onto
        // existing files would fail.
        remove_all(folder);
        std::filesystem::copy(paths::Data("/server"), folder);
    }
    ~TablesTest() override { remove_all(folder); }

    // Returns the message for the tables with this change, or an empty text if they are accepted.
    std::string Read(const std::string& file, const std::string& right, const std::string& wrong) {
        // Comments are left out, because they contain examples of the same members.
        static const std::regex comment(R"(\n *//.*)");
        const std::string path = folder / file;
        // Whole lines are lost with the comments, so a line number in a message counts the lines
        // of the shortened file. A comment behind a value on the same line stays.
        const std::string text = std::regex_replace(base::ReadFile(path), comment, "");
        // Keeps positions in the text, which therefore has to stay unchanged until the file is
        // written.
        std::smatch place;
        // A text that isn't in the file is told as an answer, so that an outdated case fails
        // instead of reading unchanged tables.
        if (!std::regex_search(text, place, Pattern(right))) return fmt::format("{} lacks {}", file, right);
        // Prefix and suffix are what stands around the first match; later matches stay as they
        // are.
        base::WriteFile(path, place.prefix().str() + wrong + place.suffix().str());
        std::string message;
        try {
            // A mistake is reported by an exception. If none comes, the message stays empty.
            ReadTables(folder, paths::Assets());
        } catch (const std::exception& error) {
            message = error.what();
        }
        // The right text is put back after a refusal, too, so that the next case finds its own
        // mistake alone.
        base::WriteFile(path, text);
        return message;
    }

    // Initialized before the constructor's body uses it. The process number keeps tests that run
    // at the same time out of each other's folders.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / fmt::format("tables{}", ::getpid());
};

TEST_F(TablesTest, RefuseMistakesAndTellWhereTheyAre) {
    // The right text is a pattern for what is replaced, and the wrong one is written literally.
    // The right text can stop within a value: a 1 put in front of the least version turns 2.5 into
    // 12.5, for example. With an empty wrong text, the member is removed.
    const struct {
        // The message is a part of the expected answer and can end in the middle of a name. A path
        // in it leads from a list to an entry, counted from 1, and on to the member: starChests #3
        // is the third number of that list.
        const char *file, *right, *wrong, *message;
    } cases[] = {
        // Names of heroes.
        {"store", R"("type": "Archer")", R"("type": "Archr")",
         R"(wares #5 ("id": "com.velmora.zelvan.archer1"): gives: chest: heroes #1 ("type": "Archr"): type: "Archr")"},
        {"store", R"("hero": "Archer")", R"("hero": "Unknown")",
         R"(abilities #1 ("hero": "Unknown"): hero: "Unk)"},
        {"store", R"("type": "Frost_Mage")", R"("type": "GoldHero")", R"(type: "GoldHero" is no pet)"},
        {"account", R"("hero": "Axeman")", R"("hero": "Santa")",
         R"(heroes #2 ("hero": "Santa"): hero: "Santa")"},
        {"account", R"("Brakka", )", R"("Braka", )", "heroSkins #1: there are no heroes Braka"},
        {"duels", R"(["Archer", 2, -1])", R"(["Archer", 2, 3])",
         "leagues #1 (\"league\": \"GRAY_III\"): squads #1"},
        // Other names.
        {"store", R"("restock": "Never")", R"("restock": "never")",
         R"(shelves: campaign #1 ("id": "com.velmora.zelvan.archer1"): restock: "never" is unknown, there are only Day)"},
        {"store", R"("viewType": "upgrade")", R"("viewType": "upgrad")", R"(more: viewType: "upgrad")"},
        {"store", R"("starter": [)", R"("startr": [)", R"(shelves: startr: "startr")"},
        {"store", R"({ "id": "com.velmora.zelvan.gems1200" })", R"({ "id": "gems1200" })",
         R"(shelves: gems #3 ("id": "gems1200"): id: "gems1200" is no product)"},
        {"store", R"("former": "com.velmora.zelvan.succub1")", R"("former": "succub1")",
         R"(former: "succub1")"},
        {"store", R"("oldPrice": "com.velmora.zelvan.worth199")", R"("oldPrice": "worth")",
         R"(oldPrice: "worth")"},
        {"store", R"("ware": "com.velmora.zelvan.piggy1")", R"("ware": "piggy")", R"(piggy: ware: "piggy")"},
        {"account", R"("hintUpgrade")", R"("hintUpgrad")", R"(shared: hintUpgrad: "hintUpgrad" is unknown)"},
        {"account", R"("OPEN_ARENA")", R"("OPEN_ARNA")", R"(activities: OPEN_ARNA)"},
        {"ads", R"("freeGold")", R"("freGold")", R"(bonuses #2 ("name": "freGold"): name)"},
        {"boosters", R"("Heal")", R"("Heel")", R"(survival: Heel: "Heel")"},
        {"campaign", R"("GolemBoss")", R"("GolemBos")",
         R"(bosses #3 ("name": "GolemBos"): name: there is no)"},
        {"campaign", R"("level": "tower7")", R"("level": "towr7")",
         R"(towers #7 ("level": "towr7"): level: Can't read)"},
        {"clan_boss", R"("lava_golem")", R"("tower1")", "tower1 is no level of the mode clanBoss"},
        {"clans", R"("SOLDIER": 10)", R"("SOLDER": 10)", R"(rankStars: SOLDER)"},
        {"clans", R"(["LEADER_VICE")", R"(["VICE")", R"(rankRules: LEADER: canRankKick #1: "VICE")"},
        {"cups", R"("TOWERS")", R"("TOWER")", R"(cups #1 ("name": "CUP1"): conditions: TOWER)"},
        {"duels", R"("rewardType": "GOLD")", R"("rewardType": "GOLDS")",
         R"(pass #2 ("league": "GRAY_III"): rewardType)"},
        {"gifts", R"("type": ")", R"("type": "BIG_)", R"(): type: "BIG_)"},
        {"talents", R"("HeroesDPS")", R"("HeroDPS")",
         R"(talents #2 ("id": "HeroDPS"): id: battles have no talent)"},
        {"tasks", R"("OPEN_CHEST")", R"("OPEN_CHESTS")", R"(tasks #2 ("name": "OPEN_CHESTS"): name)"},
        // Numbers of chests, towers and challenges.
        {"adventure", R"("type": 10)", R"("type": 100)",
         "chests #1 (\"stars\": 6): type: 100 is no kind of chest"},
        {"ads", R"("chest": 13)", R"("chest": 31)", "more: chest: 31"},
        {"bonuses", R"("type": 13)", R"("type": 31)", "chest: type: 31"},
        {"chests", R"("starChests": [0)", R"("starChests": [9999)", "starChests #1: 9999"},
        {"events", R"("chest": 13)", R"("chest": 31)", "ny: shop #1 (\"chest\": 31): chest: 31"},
        {"gifts", R"("gifts": [)", R"("gifts": [{ "type": "CHEST", "value": 1, "chest": 31 }, )",
         "chest: 31"},
        {"survival", R"("chest": 0)", R"("chest": 31)", "stages #1 #2 (\"cp\": 6): chest: 31"},
        {"tournaments", R"("type": 12)", R"("type": 21)", "stars: rewards #1: chest: type: 21"},
        {"account", R"("tower": 7)", R"("tower": 700)",
         R"(heroes #4 ("hero": "Archer"): tower: 700 is no tower)"},
        {"account", R"("challenge": 3)", R"("challenge": 300)", "challenge: 300"},
        {"campaign", R"("tower": 8)", R"("tower": 0)", "tower: 0"},
        {"store", R"("fromTower": 19)", R"("fromTower": 190)", "fromTower: 190"},
        // Keys.
        {"store", R"("limit": 1)", R"("limt": 1)",
         R"(shelves: campaign #1 ("id": "com.velmora.zelvan.archer1"): "limt" is unknown, there are only id, former)"},
        {"store", R"("limit": 1)", R"("limit": 1, "limit": 2)", R"("limit" is there twice)"},
        {"store", R"("vipGems")", R"("vipGem")", R"("vipGems" is missing)"},
        {"chests", R"("price": { "t": 2, )", R"("price": { )",
         R"(chests #1 ("type": 0): price: "t" is missing)"},
        {"bonuses", R"("returnSeconds": 3600)", R"("returnSeconds": 3600, "price": { "t": 1, "v": 1 })",
         R"("price")"},
        // Types.
        {"store", R"("cents": 99)", R"("cents": "99")", R"(cents: "99" should be a whole number)"},
        {"store", R"("cents": 99)", R"("cents": 0.99)", "cents: 0.99 should be a whole number"},
        {"store", R"("double": true)", R"("double": "true")", R"(double: "true" should be true or false)"},
        {"store", R"("gives": { "gems": 100 })", R"("gives": 100)", "gives: 100 should be an object"},
        {"chests", R"("gold": [50, 90])", R"("gold": 50)", "gold: 50 should be a list"},
        {"chests", R"("gold": [50, 90])", R"("gold": [50, 90, 100])",
         "gold: there are 3 values instead of 2"},
        {"account", R"("zipLimit": "10240")", R"("zipLimit": 10240)", "zipLimit: 10240 should be a string"},
        {"tasks", R"("tasks": [)", R"("tasks": [,)", "tasks.json: JSON line 3"},
        // Prices and amounts.
        {"store", R"("cents": 99)", R"("cents": 0)", "cents: 0 is too small"},
        {"store", R"("cents": 99, )", "", "there is no price"},
        {"store", R"("gives": { "gems": 100 })", R"("gives": {})", "gives: this is nothing"},
        {"store", R"("gives": { "gems": 100 })", R"("gives": { "gems": -100 })",
         "gives: gems: -100 is too small"},
        {"store", R"("power": 150)", R"("power": 15)", "power: 15 is too small"},
        {"store", R"({ "amount": 100, "gems": 5 })", R"({ "amount": 100, "gems": 0 })",
         "gold #1 (\"amount\": 100): gems: 0"},
        {"chests", R"("shopChests": [2)", R"("shopChests": [4)",
         "shopChests #1: players can buy chest 4, but"},
        {"chests", R"("starChests": [0, 0, 10])", R"("starChests": [0, 0, 1])",
         "starChests #3: chest 1 doesn't"},
        {"chests", R"("price": { "t": 1, "v": 20 })", R"("price": { "t": 3, "v": 20 })",
         "price: t: 3 is too large"},
        {"survival", R"("price": { "t": 1, "v": 20 })", R"("price": { "t": 1, "v": 0 })",
         "lives: price: the price is 0"},
        {"account", R"("leastVersion": ")", R"("leastVersion": "1)", "nobody could play"},
        // Entries that are there twice.
        {"store", "com.velmora.zelvan.gems500", "com.velmora.zelvan.gems100",
         R"("wares" has com.velmora.zelvan.gems100 twice)"},
        {"store", R"({ "id": "com.velmora.zelvan.gems1200" })", R"({ "id": "com.velmora.zelvan.gems100" })",
         "twice"},
        {"chests", R"("type": 0)", R"("type": 10)", R"("chests" has 10 twice)"},
        {"account", R"({ "hero": "Axeman" })", R"({ "hero": "Knight" })", R"("heroes" has Knight twice)"},
    };
    for (const auto& [file, right, wrong, message] : cases) {
        const std::string answer = Read(std::string(file) + ".json", right, wrong);
        // The name of the file has to be there as well, since members such as type occur in
        // several tables.
        EXPECT_TRUE(std::regex_search(answer, Pattern(message)) && answer.find(file) != answer.npos)
            << wrong << "\n    is answered by: " << answer << "\n    and not by: " << message;
    }
    // An empty pattern matches at the start of the file and replaces nothing, so the tables are
    // read without these comments but otherwise as shipped. This also shows that the cases have
    // put their files back.
    EXPECT_EQ(Read("store.json", "", ""), "") << "without a mistake";
    // A different value that the tables permit has to be accepted, unlike "upgrad" above.
    EXPECT_EQ(Read("store.json", R"("viewType": "chests")", R"("viewType": "chest")"), "")
        << "a single chest";
}

}  // namespace
}  // namespace server
