/*
 * Turns the entries of an art table into an atlas, and a packed atlas into pages and their JSON
 * description. Builder draws each entry once per side, stores equal pictures once and notes
 * sprites and animations that refer to them. Sprites refer to pictures by index and animations to
 * sprites by name. The packing is made between MakeAtlas and the other two functions, and its
 * places must be in the order of the atlas's pictures, because DrawPages and WriteSprite look both
 * up with the same index.
 */
#include "Atlas.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstring>
#include <filesystem>
#include <map>
#include <set>
#include <tuple>

#include "Doubling.h"
#include "Label.h"
#include "SymbolFont.h"
#include "TeamColor.h"
#include "Walking.h"
#include "base/json/JsonWriter.h"
#include "engine/text/ColorFont.h"

namespace art {
namespace {

namespace fs = std::filesystem;

// The size of a label in place of a picture, if the entry has no "fit" to tell it.
constexpr int labelSize = 72;

// Must get the entries in the order of the table, because an entry may be laid over a sprite that
// an earlier one has added.
class Builder {
public:
    Builder(const std::vector<std::string>& folders, const std::string& symbolFont,
            const std::string& emojiFont)
        : folders(folders), symbols(symbolFont), emoji(engine::ColorFont::Load(emojiFont)) {}

    void Add(const Entry& original) {
        // A copy, because the measured foot replaces the one from the table. It is measured once
        // and used for all sides.
        Entry entry = original;
        if (entry.settings.hasOwnFoot) entry.settings.foot = FindFoot(entry);
        // An entry without sides is added once under its own name. With the sides red and blue,
        // Archer becomes red/Archer and blue/Archer.
        if (entry.settings.sides.empty()) Add(entry, nullptr);
        for (const Side& side : entry.settings.sides) Add(entry, &side);
    }

    Atlas atlas;

private:
    void Add(const Entry& entry, const Side* side) {
        const std::string name = side ? side->name + "/" + entry.name : entry.name;
        // The names in one line of the table show the same pictures, so they may share pages.
        company = entry.settings.hasOwnPage ? fmt::format("{}/{}", side ? side->name : "", entry.line) : "";
        // These get a picture of their own and no sprite, so the pages and the description don't
        // contain them. If both settings are on, isAlone decides.
        if (entry.settings.isAlone || entry.settings.hasOwnTexture) {
            auto& alone = entry.settings.isAlone ? atlas.textures : atlas.loneSprites;
            alone.emplace_back(name, DrawAlone(entry, side));
            if (entry.settings.ground || (entry.shape && !entry.shape->symbol.empty()))
                atlas.repeating.insert(name);
            return;
        }
        if (entry.shape && !entry.shape->symbol.empty()) {
            AddSprite(name, LayOverBase(entry, DrawSymbol(entry)), entry, {});
            return;
        }
        if (entry.shape) {
            // The empty entry and frame keep settings such as the foot, the trimming and the
            // doubling away from a plain shape.
            AddSprite(name, DrawShape(*entry.shape), {}, {});
            // AddSprite has just appended this sprite.
            atlas.sprites.back().border = BorderOf(*entry.shape);
            return;
        }
        // An entry with animations gets no still sprite; its pictures are all named after
        // animations.
        if (entry.animations.empty())
            AddSprite(name, LayOverBase(entry, Draw(entry, side, entry.still.front(), entry.name)), entry,
                      entry.still.front());
        // The sprites drawn so far for this entry and side, by all that makes frames differ. It
        // covers all animations, so one may show a sprite named after another.
        std::map<std::tuple<std::string, int, int, int>, std::string> known;
        for (const Animation& animation : entry.animations) {
            SpriteAnimation& result = atlas.animations.emplace_back();
            result = {name + "/" + animation.name, animation.rate, animation.loop, {}};
            for (const Frame& frame : animation.frames) {
                std::string& sprite = known[{frame.picture, frame.raised, frame.lifted, frame.tipped}];
                if (sprite.empty()) {
                    // The number is the position in the animation. If the second frame repeats the
                    // first, the names are stand/0, stand/0, stand/2, so numbers may be left out.
                    sprite = fmt::format("{}/{}", result.name, result.frames.size());
                    const std::string label = entry.name + "/" + animation.name;
                    AddSprite(sprite, Draw(entry, side, frame, label), entry, frame);
                }
                result.frames.push_back(sprite);
            }
        }
    }

    // Measures how far below the center the ground is. If a picture is 100 high and its visible
    // part starts at 20 and is 70 high, the foot is 20 + 70 - 3 - 50 = 37.
    int FindFoot(const Entry& entry) {
        // Units stand this many pixels above the lower end of their feet.
        constexpr int depth = 3;
        const auto stand = std::ranges::find(entry.animations, "stand", &Animation::name);
        const Frame& first = stand == entry.animations.end() ? entry.still.front() : stand->frames.front();
        const Picture* source = Load(first.picture, entry);
        if (!source) return 0;
        // A copy, because the loaded picture is kept for other entries and must stay unchanged.
        Picture picture = *source;
        // A shadow may reach below the feet and would count as visible.
        if (entry.settings.cutShadow) CutShadow(picture);
        const Rect visible = VisibleRect(picture);
        return visible.y + visible.height - depth - picture.height / 2;
    }

    // Applies the settings in a fixed order, in which each step works on the result of the one
    // before. Without a source it returns a label, so a missing picture still gives a sprite.
    Picture Draw(const Entry& entry, const Side* side, const Frame& frame, const std::string& label) {
        const Settings& settings = entry.settings;
        const Picture* source = Load(frame.picture, entry);
        if (!source) {
            const Pixel gray{128, 128, 128, 255};
            return MakeLabel(label, settings.fit ? settings.fit : labelSize, side ? side->color : gray);
        }
        Picture picture = settings.ground ? DrawGround(entry) : *source;
        // The part is given in pixels of the source, so it is cut before anything changes the
        // size.
        if (entry.bust) picture = CutBust(picture, entry.bust->x, entry.bust->y, entry.bust->size);
        if (settings.width) picture = CutSides(picture, settings.width);
        if (settings.cutShadow) CutShadow(picture);
        if (settings.cutBlack) CutBlack(picture);
        if (settings.hue || settings.isGrey) TurnColors(picture, settings.hue, settings.isGrey ? 0 : 1);
        if (entry.dye) Dye(picture, *entry.dye);
        // Comes after turning and dyeing, so that those don't act on the side's color.
        if (side) ReplaceTeamColor(picture, side->color);
        if (settings.fit) picture = Fit(picture, settings.fit);
        if (settings.high) picture = FitHeight(picture, settings.high);
        if (settings.hasSoftSides) SoftenSides(picture);
        if (frame.lifted) picture = LiftFoot(picture, frame.lifted);
        if (frame.tipped) picture = TipOver(picture, frame.tipped, settings.foot);
        // Doubled last, so the numbers for cutting, fitting, lifting and tipping count pixels of
        // the smaller picture. AddSprite makes up for it in the foot and the pixels per unit.
        if (settings.isDoubled) picture = Double(picture);
        return picture;
    }

    Picture DrawAlone(const Entry& entry, const Side* side) {
        if (!entry.shape) return Draw(entry, side, entry.still.front(), entry.name);
        return entry.shape->symbol.empty() ? DrawShape(*entry.shape) : Scatter(DrawSymbol(entry));
    }

    Picture DrawSymbol(const Entry& entry) {
        const Shape& shape = *entry.shape;
        // The namespace is needed, because this method hides the function of the same name.
        Picture picture = art::DrawSymbol(shape, symbols);
        // A width of 0 means that nothing was drawn. The label takes the place, size and tint of
        // the symbol.
        if (picture.width) return picture;
        atlas.warnings.emplace_back(entry.line, "There is no symbol " + shape.symbol);
        return MakeLabel(entry.name, shape.size, shape.tint);
    }

    Picture LayOverBase(const Entry& entry, const Picture& picture) const {
        // Without a base the name is empty, no sprite matches, and the picture is returned as it
        // is.
        const auto base = std::ranges::find(atlas.sprites, entry.settings.base, &Sprite::name);
        if (base == atlas.sprites.end()) return picture;
        const Picture& below = atlas.pictures[base->picture];
        // The stored picture has a margin on each side for the pages, which mustn't become part of
        // the new one.
        const Rect inner{spriteMargin, spriteMargin, below.width - 2 * spriteMargin,
                         below.height - 2 * spriteMargin};
        return LayInMiddle(CutOut(below, inner, 0), picture);
    }

    Picture DrawGround(const Entry& entry) {
        std::vector<Picture> tiles;
        for (const Frame& frame : entry.still) {
            const Picture* tile = Load(frame.picture, entry);
            // The first tile that loads sets the width. Tiles of another width are left out, and
            // for missing ones Load has given a warning.
            if (tile && (tiles.empty() || tile->width == tiles[0].width)) tiles.push_back(*tile);
        }
        return LayTiles(tiles);
    }

    // Returns a picture from memory, or reads it on the first request. A failure is remembered as
    // well, so a file isn't looked for again. The pointer stays valid while more pictures are
    // loaded, because a map doesn't move its elements.
    const Picture* Load(const std::string& name, const Entry& entry) {
        auto [place, isNew] = sources.try_emplace(name);
        if (isNew && IsEmoji(name)) {
            place->second = DrawEmoji(name);
        } else if (isNew && !name.empty()) {
            // The order of the folders decides: the first one that has the picture wins, and in
            // each a PNG comes before a JPEG.
            for (const std::string& folder : folders) {
                const std::string path = folder + "/" + name;
                place->second = ReadPng(path + ".png");
                if (!place->second) place->second = ReadJpeg(path + ".jpg");
                // The next folder's picture would hide that this file can't be read.
                if (place->second || fs::exists(path + ".png") || fs::exists(path + ".jpg")) break;
            }
        }
        if (place->second) return &*place->second;
        // Sides and frames ask for the same picture again and again; one warning for each line of
        // the table and picture is enough.
        if (warned.emplace(entry.line, name).second) {
            atlas.warnings.emplace_back(
                entry.line, name.empty() ? entry.name + " has no picture" : "There is no picture " + name);
        }
        return nullptr;
    }

    std::optional<Picture> DrawEmoji(const std::string& character) const {
        // Without the font an emoji counts as a missing picture and ends as a label with a
        // warning.
        if (!emoji) return {};
        const engine::ColorFont::Glyph glyph = emoji->Draw(character);
        if (glyph.colors.empty()) return {};
        Picture picture(glyph.width, glyph.height);
        const size_t row = size_t(glyph.width) * sizeof(Pixel);
        // The rows are stored in the opposite order, so the first row of the glyph becomes the
        // last one of the picture.
        for (int y = 0; y < glyph.height; ++y)
            std::memcpy(&picture.At(0, glyph.height - 1 - y), &glyph.colors[size_t(y) * row], row);
        return picture;
    }

    void AddSprite(const std::string& name, const Picture& picture, const Entry& entry, const Frame& frame) {
        const Rect visible = VisibleRect(picture);
        // Only the visible part is stored, with a margin around it. If the same company already
        // has an equal picture, its number is used; otherwise the new one gets the next index,
        // which is the present size of the list.
        const auto [same, isNew] =
            numbers.try_emplace({company, CutOut(picture, visible, spriteMargin)}, atlas.pictures.size());
        if (isNew) {
            // Has to grow together with the pictures, so that one index fits both.
            atlas.companies.push_back(company);
            atlas.pictures.push_back(same->first.second);
        }

        Sprite& sprite = atlas.sprites.emplace_back();
        sprite.name = name;
        sprite.picture = same->second;
        // A sprite over a base has the size of that base, which isn't doubled.
        const int scale = entry.settings.isDoubled && entry.settings.base.empty() ? 2 : 1;
        sprite.pixelsPerUnit *= scale;
        if (entry.settings.trim) {
            // A trimmed sprite is as large as its visible part and turns around the middle of
            // that. The foot and the raising of the frame don't count here.
            sprite.width = visible.width;
            sprite.height = visible.height;
            sprite.pivotX = sprite.pivotY = 0.5;
            return;
        }
        sprite.width = picture.width;
        sprite.height = picture.height;
        // The empty edges that were cut off: left, bottom, right, top. For a picture of 100 by 80
        // with a visible part of 60 by 50 at 10, 5 they are 10, 25, 30 and 5.
        sprite.margin = {visible.x, picture.height - visible.y - visible.height,
                         picture.width - visible.x - visible.width, visible.y};
        sprite.pivotX = 0.5;
        // Measured from the lower end as a part of the height. With a foot of 20 and a height of
        // 80 it is 0.5 - 0.25 = 0.25. A raised frame gets a lower pivot, so it is shown higher.
        sprite.pivotY = 0.5 - double(scale * (entry.settings.foot + frame.raised)) / picture.height;
    }

    std::vector<std::string> folders;
    SymbolFont symbols;
    std::unique_ptr<engine::ColorFont> emoji;
    // By name; empty for those that couldn't be loaded.
    std::map<std::string, std::optional<Picture>> sources;
    std::set<std::pair<int, std::string>> warned;
    // The index in the atlas for each company and picture. The company is part of the key, so
    // equal pictures of two companies are stored twice and can go to different pages.
    std::map<std::pair<std::string, Picture>, size_t> numbers;
    std::string company;  // of the pictures that are being added
};

using base::JsonWriter;

template <class List>
void WriteList(JsonWriter& writer, const char* key, const List& numbers) {
    writer.Name(key);
    writer.StartArray();
    for (const int number : numbers) writer.Value(number);
    writer.EndArray();
}

void WriteSprite(JsonWriter& writer, const Atlas& atlas, const Packing& packing, const Sprite& sprite) {
    const Place& place = packing.places[sprite.picture];
    const Picture& picture = atlas.pictures[sprite.picture];
    writer.Name(sprite.name);
    writer.StartObject();
    writer.Name("page");
    writer.Value(place.page);
    // The margin is stored on the page, but the rectangle leaves it out.
    const int width = picture.width - 2 * spriteMargin, height = picture.height - 2 * spriteMargin;
    // Places count from the upper end of a page, but the rectangle from the lower one. With a page
    // 512 high, y 100, a margin of 2 and a height of 50, the bottom would be 512 - 100 - 2 - 50 =
    // 360.
    const int bottom = packing.pages[size_t(place.page)].height - place.y - spriteMargin - height;
    WriteList(writer, "rect", std::array{place.x + spriteMargin, bottom, width, height});
    WriteList(writer, "margin", sprite.margin);
    WriteList(writer, "size", std::array{sprite.width, sprite.height});
    writer.Name("pivot");
    writer.StartArray();
    writer.Value(sprite.pivotX);
    writer.Value(sprite.pivotY);
    writer.EndArray();
    // The border and the pixels per unit are only written if they differ from no border and 100.
    if (sprite.border != std::array<int, 4>{}) WriteList(writer, "border", sprite.border);
    if (sprite.pixelsPerUnit != 100) {
        writer.Name("pixelsPerUnit");
        writer.Value(sprite.pixelsPerUnit);
    }
    writer.EndObject();
}

void WriteAnimation(JsonWriter& writer, const SpriteAnimation& animation) {
    writer.Name(animation.name);
    writer.StartObject();
    writer.Name("rate");
    writer.Value(animation.rate);
    writer.Name("loop");
    writer.Value(animation.loop);
    writer.Name("frames");
    writer.StartArray();
    // These are names from "sprites", and one may occur several times.
    for (const std::string& frame : animation.frames) writer.Value(frame);
    writer.EndArray();
    writer.EndObject();
}

}  // namespace

Atlas MakeAtlas(const std::vector<Entry>& entries, const std::vector<std::string>& folders,
                const std::string& symbolFont, const std::string& emojiFont) {
    Builder builder(folders, symbolFont, emojiFont);
    for (const Entry& entry : entries) builder.Add(entry);
    // A member isn't moved by a plain return, and copying would double all pictures.
    return std::move(builder.atlas);
}

std::vector<Picture> DrawPages(const Atlas& atlas, const Packing& packing) {
    std::vector<Picture> pages;
    for (const Rect& page : packing.pages) pages.emplace_back(page.width, page.height);
    for (size_t i = 0; i < atlas.pictures.size(); ++i) {
        const Picture& picture = atlas.pictures[i];
        const Place& place = packing.places[i];
        for (int y = 0; y < picture.height; ++y) {
            // Copies row by row, because a page may be wider than the picture. The margins are
            // copied too, so the packing must have left room for them.
            std::copy_n(&picture.At(0, y), picture.width,
                        &pages[size_t(place.page)].At(place.x, place.y + y));
        }
    }
    return pages;
}

std::string Describe(const Atlas& atlas, const Packing& packing, const std::string& pages) {
    JsonWriter writer;
    writer.StartObject();
    writer.Name("SpriteAtlas");
    writer.StartObject();
    writer.Name("pages");
    writer.StartArray();
    // The position in this list is the page number that the sprites refer to, so the files must be
    // saved under the same numbers.
    for (size_t i = 0; i < packing.pages.size(); ++i) writer.Value(fmt::format("{}-{}.png", pages, i));
    writer.EndArray();
    writer.Name("sprites");
    writer.StartObject();
    for (const Sprite& sprite : atlas.sprites) WriteSprite(writer, atlas, packing, sprite);
    writer.EndObject();
    writer.Name("animations");
    writer.StartObject();
    for (const SpriteAnimation& animation : atlas.animations) WriteAnimation(writer, animation);
    writer.EndObject();
    writer.EndObject();
    writer.EndObject();
    return writer.ToString();
}

}  // namespace art
