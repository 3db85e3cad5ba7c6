// Makes the templates in ASSETS/bodies from a hand-written table: one for each look of a unit, and one for
// each hero's face. Usage: bodies TABLE CHARACTERS TEMPLATES ASSETS

#include <algorithm>
#include <cctype>
#include <cstdio>
#include <filesystem>
#include <map>
#include <set>
#include <stdexcept>

#include "../characters/CharacterTable.h"
#include "BodyTable.h"
#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "base/json/JsonWriter.h"
#include "base/text/EnumNames.h"
#include "battle/characters/HeroUtils.h"

namespace fs = std::filesystem;
using bodies::Body;
using bodies::TableError;

namespace {

// The width of a man with a weapon, in the game's units. Wider figures have a wider shadow.
constexpr double manWidth = 0.5;

// Sockets lie slightly in front of the picture, which would otherwise hide hits and other effects at them.
constexpr double socketDepth = -0.02;

// Generated assets of earlier steps of the build.
struct Assets {
    // The point where a figure such as "heroes/ally/Knight" is hit, measured from its foot, and its width.
    struct Figure {
        // In units rather than pixels, as Measure divides by the sprite's pixelsPerUnit.
        double x, y, width;
    };
    // A key is the name of the atlas and that of the animation without "/stand". A figure without
    // such an animation isn't listed and counts as having no pictures.
    std::map<std::string, Figure, std::less<>> figures;
    std::vector<std::string> sounds;  // such as "HumanHit1"

    explicit Assets(const fs::path& folder) {
        for (const char* atlas : {"heroes", "mobs"}) {
            const base::JsonDocument document(
                base::ReadFile(folder / "art" / (std::string(atlas) + ".json")));
            const base::JsonValue parts = document.Root()["SpriteAtlas"];
            // In the atlas "heroes", the animation "ally/Knight/stand" becomes the figure
            // "heroes/ally/Knight". Its first frame is measured for the whole figure.
            for (const auto [name, value] : parts["animations"].Members())
                if (name.ends_with("/stand"))
                    figures[std::string(atlas) + "/" + std::string(name.substr(0, name.rfind('/')))] =
                        Measure(parts["sprites"][value["frames"][0].AsString()]);
        }
        const base::JsonDocument index(base::ReadFile(folder / "sounds/index.json"));
        for (const auto [name, value] : index.Root().Members()) sounds.emplace_back(name);
    }

    // Subtracts the pivot from the place of the rect, so that the results count from the foot.
    // Take a size of 100 by 200, the pivot (0.5, 0.1), a margin that begins with 20 and 10, a rect
    // 60 wide and 150 high, and 100 pixels per unit. The foot is at 20 and the middle at 50, so
    // the figure rises 10 + 150 - 20 = 140 above its foot. The result is x = (20 + 30 - 50) / 100
    // = 0, y = 0.65 * 140 / 100 = 0.91 and a width of 0.6.
    static Figure Measure(const base::JsonValue& sprite) {
        const auto number = [&](const char* list, int32_t place) { return sprite[list][place].AsDouble(); };
        const double foot = number("pivot", 1) * number("size", 1),
                     middle = number("pivot", 0) * number("size", 0);
        const double height = number("margin", 1) + number("rect", 3) - foot;
        const double scale = sprite["pixelsPerUnit"].AsDouble();
        return {(number("margin", 0) + number("rect", 2) / 2 - middle) / scale, 0.65 * height / scale,
                number("rect", 2) / scale};
    }

    // Tries the folders in this order, so a hero's pictures win over a mob's of the same name. The
    // result is a key of "figures", which MakeSkin relies on. The line serves the error message
    // alone.
    std::string FindPictures(const std::string& name, int line) const {
        for (const char* folder : {"heroes/ally/", "mobs/enemy/", "mobs/"})
            if (figures.contains(folder + name)) return folder + name;
        throw TableError(line, "There are no pictures of " + name);
    }
};

// Writes the files for one body after another into the folder. Each look becomes a file in Skins,
// and the sounds it refers to become presets in UnitSounds, which bodies with the same voice or
// weapon share.
class Generator {
public:
    Generator(Assets assets, fs::path templates, fs::path folder)
        : assets(std::move(assets)), templates(std::move(templates)), folder(std::move(folder)) {}

    void Add(const Body& body) {
        if (!fs::exists(templates / "Bodies" / (body.family + ".json")))
            throw TableError(body.line, "There is no template Bodies/" + body.family);
        // Without skins, the kind itself is the name of the single look. The number in a file's
        // name is the place in this list, so a Knight with two skins gets Knight_0.json and
        // Knight_1.json, and reordering the skins changes which look each file holds.
        const std::vector<std::string> skins = body.skins.empty() ? std::vector{body.kind} : body.skins;
        for (size_t i = 0; i < skins.size(); i++)
            base::WriteFile(folder / "Skins" / (body.kind + "_" + std::to_string(i) + ".json"),
                            MakeSkin(body, assets.FindPictures(skins[i], body.line)));
    }

private:
    // Builds the JSON of one look. Settings that the body leaves empty, such as its voice or hand,
    // are left out altogether instead of being written as empty values. The pictures must be a
    // result of FindPictures.
    std::string MakeSkin(const Body& body, const std::string& pictures) {
        base::JsonWriter writer;
        // The callback writes the content between the two braces, so calls can be nested, as under
        // "changes" below.
        const auto component = [&](const char* name, auto fields) {
            writer.Name(name);
            writer.StartObject();
            fields();
            writer.EndObject();
        };
        const auto field = [&](const char* name, const auto& value) {
            writer.Name(name);
            writer.Value(value);
        };
        // The iterator is used without a check, which holds because FindPictures returns keys of
        // this map.
        const Assets::Figure& figure = assets.figures.find(pictures)->second;
        writer.StartObject();
        field("extends", "Bodies/" + body.family);
        component("Animator", [&] { field("pictures", pictures); });
        component("SideGameEntityView", [&] { field("pictures", pictures); });
        component("EntitySceneObject", [&] { field("scale", body.size); });
        // A figure 0.8 wide gets 0.8 / 0.5 = 1.6 times the shadow. One that is 0.4 wide would get
        // 0.8, but max() keeps it at 1. The size of the body multiplies either result.
        component("GraphicGameEntityView",
                  [&] { field("shadowBlopScale", body.size * std::max(1.0, figure.width / manWidth)); });
        // A voice needs sounds for both moments. If either has none, Preset throws and no file is
        // written for this look.
        if (!body.voice.empty()) {
            component("HitGameEntityView", [&] { field("soundHit", Preset(body.voice, "Hit", body.line)); });
            component("DeathGameEntityView",
                      [&] { field("deathClip", Preset(body.voice, "Die", body.line)); });
        }
        // Attack sounds have no moment in their names, so the name of the weapon alone selects
        // them.
        if (!body.weapon.empty())
            component("AttackGameEntityView",
                      [&] { field("attackClip", Preset(body.weapon, "", body.line)); });
        const auto place = [&](double x, double y, double z) {
            writer.Name("position");
            writer.StartArray();
            for (const double part : {x, y, z}) writer.Value(part);
            writer.EndArray();
        };
        component("changes", [&] {
            if (body.air > 0) component("Picture", [&] { place(0, body.air, 0); });
            component("Picture/Bullet_Damage", [&] { place(figure.x, figure.y, socketDepth); });
            // The table gives pixels, and 100 of them make one unit here: "hand 25 60" becomes
            // 0.25 and 0.6.
            if (body.hand)
                component("Picture/Bullet",
                          [&] { place(body.hand->x / 100, body.hand->y / 100, socketDepth); });
        });
        writer.EndObject();
        return writer.ToIndentedString();
    }

    // Makes a preset of all sounds whose names differ only by a number. The game plays any of them.
    std::string Preset(std::string family, const std::string& moment, int line) {
        // The family is a copy, so the first letter can be changed here: "human" and "Hit" make
        // "HumanHit". Spellings that differ only in that letter share one preset.
        family[0] = static_cast<char>(std::toupper(family[0]));
        const std::string name = family + moment;
        // For "HumanHit" this collects "HumanHit1" and "HumanHit12", but not "HumanHitHard1",
        // because only digits may follow the name. A sound called just "HumanHit" also matches,
        // since all_of() is true for an empty rest.
        std::vector<std::string> clips;
        for (const std::string& sound : assets.sounds)
            if (sound.starts_with(name) && std::all_of(sound.begin() + static_cast<ptrdiff_t>(name.size()),
                                                       sound.end(), [](char c) { return std::isdigit(c); }))
                clips.push_back("sounds/" + sound + ".ogg");
        if (clips.empty()) throw TableError(line, "There is no sound " + name);
        // Many bodies can use the same voice, but the file is written for the first of them only.
        // Later calls would write the same clips, as the list of sounds doesn't change after
        // loading.
        if (made.insert(name).second) {
            base::JsonWriter writer;
            writer.StartObject();
            writer.Name("ClipPreset");
            writer.StartObject();
            writer.Name("clips");
            writer.StartArray();
            for (const std::string& clip : clips) writer.Value(clip);
            writer.EndArray();
            writer.EndObject();
            writer.EndObject();
            base::WriteFile(folder / "UnitSounds" / (name + ".json"), writer.ToIndentedString());
        }
        return "UnitSounds/" + name;
    }

    Assets assets;
    fs::path templates;
    fs::path folder;
    std::set<std::string> made;
};

// Makes the heroes' faces for notices.
void MakeHeroIcons(const fs::path& folder) {
    for (const battle::HeroEnum hero : battle::HeroUtils::AllHeroes()) {
        const std::string name(base::EnumName(hero));
        base::WriteFile(folder / (name + ".json"),
                        R"({ "extends": "Battle/HeroIcon", "changes": { "Face": { "Image": "cards/)" + name +
                            "\" } } }\n");
    }
}

// Makes the large figures for the screens of single heroes. The aura grows stronger from look to look.
void MakeShopSkins(const fs::path& pictures, const fs::path& folder) {
    // Each hero must have a picture for all of these, numbered from 0 to 4. Raising the number
    // demands more pictures.
    constexpr int looks = 5;
    for (const battle::HeroEnum hero : battle::HeroUtils::AllHeroes()) {
        for (int i = 0; i < looks; i++) {
            const std::string name = std::string(base::EnumName(hero)) + "_" + std::to_string(i);
            if (!fs::exists(pictures / (name + ".json")))
                throw std::runtime_error("There is no picture " + name + " in halves.txt");
            // The quotes are part of the text because null must stand in the JSON without them.
            // Look 0 has no aura, and look 3 gets "Heroes/Aura3" in quotes.
            const std::string aura = i == 0 ? "null" : "\"Heroes/Aura" + std::to_string(i) + '"';
            base::WriteFile(
                folder / (name + ".json"),
                R"({ "extends": "Heroes/Figure", "StoreSkinResourseHelper": { "specialFxEffect": )" + aura +
                    R"( }, "changes": { "Body/Picture": { "SpriteRenderer": { "sprite": "halves/)" + name +
                    "\" } } } }\n");
        }
    }
}

// Makes the template for avatars. Only the picture with the avatar's name is shown.
void MakeAvatars(const fs::path& file) {
    std::string faces;
    const auto add = [&](const std::string& name) {
        faces += '"' + name + R"(": { "active": false, "rect": "fill", "Image": { "sprite": "cards/)" + name +
                 "\", \"takesHits\": false } },\n";
    };
    for (const battle::HeroEnum hero : battle::HeroUtils::InventoryHeroes())
        add(std::string(base::EnumName(hero)));
    // Avatars that are earned with a cup.
    for (const std::string cup : {"CUP1", "CUP2", "CUP3", "CUP4", "CUP5", "CUP6", "ARENA", "MARATHON"})
        add(cup);
    base::WriteFile(file, "{ \"rect\": \"fill\", \"AvatarImage\": {}, \"children\": {\n" + faces + "} }\n");
}

void MakeBodies(const char* table, const char* characterTable, const char* templates,
                const fs::path& assets) {
    const fs::path folder = assets / "bodies";
    // Starting from nothing removes the files of kinds and looks that are no longer in the tables.
    // It also removes the "made" file of the last run.
    fs::remove_all(folder);
    for (const char* part : {"Skins", "UnitSounds", "HeroesCircleIcons", "ShopSkins"})
        fs::create_directories(folder / part);
    Generator generator(Assets(assets), templates, folder);

    std::vector<Body> bodies = bodies::ReadTable(base::ReadFile(table));
    // The characters that still need a body. Each body of the table takes its kind out, and what
    // remains gets default bodies below.
    std::set<std::string> kinds;
    for (const auto& character : characters::ReadTable(base::ReadFile(characterTable)))
        kinds.insert(character.name);
    for (const Body& body : bodies) {
        // erase() returns 0 for an unknown name. A kind that occurs twice can't cause this, as
        // bodies::ReadTable has already refused it.
        if (!kinds.erase(body.kind)) throw TableError(body.line, "There is no character " + body.kind);
        generator.Add(body);
    }
    // These characters are never seen.
    for (const char* unseen : {"Default", "GameTrigger"}) kinds.erase(unseen);
    for (const std::string& kind : kinds) generator.Add({.kind = kind});
    MakeHeroIcons(folder / "HeroesCircleIcons");
    MakeShopSkins(assets / "art/halves", folder / "ShopSkins");
    MakeAvatars(folder / "Avatars.json");
    // Written last, so that it exists only if all steps before it succeeded. An exception in any
    // of them leaves the folder without it.
    base::WriteFile(folder / "made", "");
}

}  // namespace

int main(int argc, char** argv) {
    // The name of the program counts as well, so this asks for exactly four arguments.
    if (argc != 5) {
        std::fprintf(stderr, "Usage: bodies TABLE CHARACTERS TEMPLATES ASSETS\n");
        return 2;
    }
    return tables::Run(argv[1], [&] { MakeBodies(argv[1], argv[2], argv[3], argv[4]); });
}
