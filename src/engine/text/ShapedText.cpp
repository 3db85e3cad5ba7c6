/*
 * Turns a RichText into clusters and glyphs whose lengths are in ems, so that one result serves
 * all font sizes. Shaper takes each paragraph in turn, finds its reading directions, and gathers
 * neighboring characters into items of one kind, style run, face and direction. HarfBuzz shapes
 * the items of letters; sprites, tabs and invisible characters get their clusters directly.
 * Clusters are added in reading order, and each is added before its glyphs, because it records
 * where they begin. An extra cluster at the end closes the last range.
 */
#include "engine/text/ShapedText.h"

#include <fribidi.h>
#include <hb.h>

#include <algorithm>
#include <optional>
#include <span>
#include <utility>

#include "base/text/Utf.h"
#include "engine/text/TextCharacters.h"

namespace engine {

namespace {

// Shown for a sprite that no sheet has.
constexpr char32_t missingSprite = 0x25A1;
constexpr float blanksPerTab = 4;

// Consecutive characters that are shaped together.
struct Item {
    enum class Kind : uint8_t { Letters, Sprite, Nothing, Tab };

    // The end is exclusive.
    size_t first, end;
    uint32_t run;
    Font::Choice choice;
    hb_script_t script;
    uint8_t level;
    Kind kind;
    uint32_t sprite;

    // Scripts are compared by ShapeParagraph instead, because shared ones may join either
    // neighbor. Sprites never merge, since an item holds the index of a single sprite.
    bool Continues(const Item& next) const {
        return kind == next.kind && kind != Kind::Sprite && run == next.run &&
               choice.face == next.choice.face && choice.thicken == next.choice.thicken &&
               level == next.level;
    }
};

// Characters such as digits and punctuation belong to no script of their own, so they can be
// shaped with the letters around them.
bool IsShared(hb_script_t script) {
    return script == HB_SCRIPT_COMMON || script == HB_SCRIPT_INHERITED || script == HB_SCRIPT_UNKNOWN;
}

class Shaper {
public:
    Shaper(ShapedText& text, std::span<const TextSprites* const> sheets)
        : text(text), characters(text.rich.characters), sheets(sheets) {}

    void Shape() {
        text.clusters.reserve(characters.size() + 1);
        text.glyphs.reserve(characters.size());
        for (size_t start = 0; start < characters.size();) {
            const auto lineEnd = std::find_if(characters.begin() + start, characters.end(), IsLineEnd);
            const size_t end = static_cast<size_t>(lineEnd - characters.begin());
            ShapeParagraph(start, end);
            if (end < characters.size()) AddLineEnd(end);
            // Steps over the line end, which has received its own cluster. An empty line thus
            // consists of that cluster alone.
            start = end + 1;
        }
        AddCluster(characters.size(), 0);
    }

private:
    void ShapeParagraph(size_t start, size_t end) {
        FindLevels(start, end);
        Item item{};
        bool open = false;
        for (size_t at = start; at < end;) {
            Item next = ItemAt(at, end, open ? &item : nullptr);
            if (open && item.Continues(next) &&
                (item.script == next.script || IsShared(item.script) || IsShared(next.script))) {
                // An item that began with shared characters takes the first real script it meets.
                // In "(Hi)", the bracket joins the Latin letters if face, run and level agree, and
                // the closing bracket leaves the script as it is.
                if (IsShared(item.script)) item.script = next.script;
                item.end = next.end;
            } else {
                if (open) ShapeItem(item);
                item = next;
                open = true;
            }
            at = next.end;
        }
        if (open) ShapeItem(item);
    }

    // Finds the direction of each character. Below U+0590, all characters are read from left to right.
    void FindLevels(size_t start, size_t end) {
        const auto length = static_cast<FriBidiStrIndex>(end - start);
        paragraphStart = start;
        paragraphLevel = 0;
        levels.assign(end - start, 0);
        // An empty paragraph returns here, too, before FriBidi is asked.
        if (std::all_of(characters.begin() + start, characters.begin() + end,
                        [](char32_t c) { return c < 0x590; }))
            return;

        static_assert(sizeof(FriBidiChar) == sizeof(char32_t));
        const auto* letters = reinterpret_cast<const FriBidiChar*>(characters.data() + start);
        std::vector<FriBidiCharType> types(levels.size());
        std::vector<FriBidiBracketType> brackets(levels.size());
        std::vector<FriBidiLevel> found(levels.size());
        fribidi_get_bidi_types(letters, length, types.data());
        fribidi_get_bracket_types(letters, length, types.data(), brackets.data());
        // Neutral at first, so that FriBidi derives the direction from the paragraph's own
        // characters and writes it back here. If it fails, the levels stay 0 and the paragraph is
        // read from left to right.
        FriBidiParType direction = FRIBIDI_PAR_ON;
        if (!fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), length, &direction,
                                                 found.data()))
            return;
        paragraphLevel = FRIBIDI_IS_RTL(direction) ? 1 : 0;
        std::transform(found.begin(), found.end(), levels.begin(),
                       [](FriBidiLevel level) { return static_cast<uint8_t>(std::max<int>(level, 0)); });
    }

    Item ItemAt(size_t at, size_t end, const Item* before) {
        const std::vector<RichText::Run>& runs = text.rich.runs;
        while (run + 1 < runs.size() && runs[run + 1].first <= at) ++run;
        const TextStyle& style = runs[run].style;
        // Starts at the beginning of the whole text, not of the paragraph, so that "at" can be
        // used as an index unchanged. It stops at the paragraph's end, so no letter reaches beyond
        // that.
        const std::u32string_view paragraph(characters.data(), end);

        Item item{};
        item.first = at;
        item.end = LetterEnd(paragraph, at);
        item.run = static_cast<uint32_t>(run);
        // Levels are stored per paragraph, unlike the other indices, which count from the start of
        // the text.
        item.level = levels[at - paragraphStart];
        item.script = HB_SCRIPT_COMMON;
        const char32_t first = characters[at];
        if (first == '\t') {
            item.kind = Item::Kind::Tab;
            item.end = at + 1;
            // The face for a space supplies the width of the tab.
            item.choice = text.font->Pick(U" ", style.bold);
            return item;
        }
        // Sprites are tried before the font, so a sheet can replace characters that the font has
        // as well.
        if (TakeSprite(item, at)) return item;
        if (item.end == at + 1 && IsInvisible(first)) {
            // Joiners are shaped with the letters before them, because they decide how those are joined.
            item.kind = before && before->kind == Item::Kind::Letters && first > 0x9F ? Item::Kind::Letters
                                                                                      : Item::Kind::Nothing;
            // With the same choice of face, the joiner can continue the item before it. Without
            // letters before it, it becomes an item that draws nothing.
            if (item.kind == Item::Kind::Letters) item.choice = before->choice;
            return item;
        }
        // The face is chosen for the whole letter, so that a base character and its marks aren't
        // split between fonts.
        item.choice = text.font->Pick(paragraph.substr(at, item.end - at), style.bold);
        item.script = hb_unicode_script(hb_unicode_funcs_get_default(), first);
        return item;
    }

    bool TakeSprite(Item& item, size_t at) {
        const std::vector<RichText::Sprite>& named = text.rich.sprites;
        std::optional<TextSprite> sprite;
        // Named sprites are sorted by place and characters are visited in order, so it is enough
        // to look at the next one.
        if (nextSprite < named.size() && named[nextSprite].place == at) {
            sprite = FindSprite(named[nextSprite].name);
            ++nextSprite;
            item.end = at + 1;
            // Replaced in the text itself, because both the choice of the font and HarfBuzz read
            // the characters from there.
            if (!sprite) characters[at] = missingSprite;
        } else {
            // A sequence of characters that is drawn as one, like a flag emoji, may have its own sprite.
            if (item.end > at + 1) sprite = FindSprite(base::ToUtf8({&characters[at], item.end - at}));
            // If the sequence has no sprite, that of its first character stands for all of it,
            // since the item's end stays where it was. Single ASCII characters are not looked up,
            // so ordinary text skips the search.
            if (!sprite && characters[at] >= 0x80) sprite = FindSprite(base::ToUtf8({&characters[at], 1}));
        }
        if (!sprite) return false;
        item.kind = Item::Kind::Sprite;
        item.sprite = static_cast<uint32_t>(text.sprites.size());
        text.sprites.push_back(*sprite);
        return true;
    }

    std::optional<TextSprite> FindSprite(std::string_view name) const {
        for (const TextSprites* sheet : sheets)
            if (auto sprite = sheet ? sheet->Find(name) : std::nullopt) return sprite;
        return std::nullopt;
    }

    void ShapeItem(const Item& item) {
        // ItemAt has already moved on to the run of the following item, but AddCluster reads this
        // field. It is set back here, and the loop in ItemAt catches up again.
        run = item.run;
        switch (item.kind) {
            case Item::Kind::Letters:
                ShapeLetters(item);
                break;
            case Item::Kind::Nothing:
                // These clusters keep an advance of 0 and get no glyphs, but their characters can
                // still be found.
                for (size_t i = item.first; i < item.end; ++i) AddCluster(i, item.level);
                break;
            case Item::Kind::Tab: {
                const FontFace& face = *text.font->GetFace(item.choice.face);
                const auto blank =
                    static_cast<float>(hb_font_get_glyph_h_advance(face.GetShaper(), face.GlyphOf(' ')));
                // Each tab has the same width, wherever it stands in the line. With a space of 512
                // units and 2048 units per em, it is 512 * 4 / 2048 = 1 em.
                for (size_t i = item.first; i < item.end; ++i)
                    AddCluster(i, item.level).advance = blank * blanksPerTab / face.GetUnitsPerEm();
                break;
            }
            case Item::Kind::Sprite:
                AddCluster(item.first, item.level).advance = text.sprites[item.sprite].advance;
                text.glyphs.push_back({item.sprite, ShapedText::spriteFace, false, 0, 0});
                break;
        }
    }

    void ShapeLetters(const Item& item) {
        // Reused, to save allocations.
        static const std::unique_ptr<hb_buffer_t, decltype(&hb_buffer_destroy)> kept(hb_buffer_create(),
                                                                                     hb_buffer_destroy);
        // The buffer is shared by all calls, so texts must not be shaped on two threads at once.
        hb_buffer_t* buffer = kept.get();
        hb_buffer_clear_contents(buffer);
        // HarfBuzz gets the whole text as context, so that letters join across a change of color.
        hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(characters.data()),
                            static_cast<int>(characters.size()), static_cast<unsigned>(item.first),
                            static_cast<int>(item.end - item.first));
        const bool rightToLeft = item.level & 1;
        hb_buffer_set_direction(buffer, rightToLeft ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
        // An item of digits or punctuation alone has no script to offer, so it is shaped as Latin.
        hb_buffer_set_script(buffer, IsShared(item.script) ? HB_SCRIPT_LATIN : item.script);

        const FontFace& face = *text.font->GetFace(item.choice.face);
        const bool monospace = text.rich.runs[item.run].style.monospace != TextLength{};
        // A ligature wouldn't fit into cells of equal width.
        const hb_feature_t noLigatures{HB_TAG('l', 'i', 'g', 'a'), 0, 0, static_cast<unsigned>(-1)};
        hb_shape(face.GetShaper(), buffer, &noLigatures, monospace ? 1 : 0);

        unsigned count = 0;
        const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
        const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, &count);
        // The glyphs come from left to right; clusters are kept in reading order.
        for (unsigned done = 0; done < count;) {
            // Text read from right to left is walked from the last glyph back. Glyphs with
            // clusters 2, 1, 0 are thus added as 0, 1, 2.
            unsigned first = rightToLeft ? count - done - 1 : done;
            unsigned last = first;
            // HarfBuzz numbers clusters by the character's index in the whole text, so the value
            // serves directly as firstCharacter. A ligature has one number for several characters,
            // which then share a single TextCluster.
            const uint32_t cluster = infos[first].cluster;
            while (rightToLeft && first > 0 && infos[first - 1].cluster == cluster) --first;
            while (!rightToLeft && last + 1 < count && infos[last + 1].cluster == cluster) ++last;
            AddLetter(item, face, cluster, {infos + first, infos + last + 1}, positions + first);
            done += last - first + 1;
        }
    }

    void AddLetter(const Item& item, const FontFace& face, uint32_t character,
                   std::span<const hb_glyph_info_t> infos, const hb_glyph_position_t* positions) {
        TextCluster& cluster = AddCluster(character, item.level);
        const float scale = 1 / face.GetUnitsPerEm();
        // Room for the thickening on both sides. A letter 0.6 em wide becomes 0.02 + 0.6 + 0.02 =
        // 0.64 em, and its glyph starts at 0.02. Blanks keep their width, as nothing of them is
        // drawn.
        const float margin = item.choice.thicken && !cluster.isBlank ? thickenedBy : 0;
        cluster.advance = margin;
        for (size_t i = 0; i < infos.size(); ++i) {
            const float x = cluster.advance + static_cast<float>(positions[i].x_offset) * scale;
            const float y = static_cast<float>(positions[i].y_offset) * scale;
            cluster.advance += static_cast<float>(positions[i].x_advance) * scale;
            if (!cluster.isBlank)
                text.glyphs.push_back({infos[i].codepoint, item.choice.face, item.choice.thicken, x, y});
        }
        cluster.advance += margin;
    }

    // Line ends don't pass through ItemAt, so the run is brought up to date here, in case a new
    // style begins at this character.
    void AddLineEnd(size_t at) {
        while (run + 1 < text.rich.runs.size() && text.rich.runs[run + 1].first <= at) ++run;
        AddCluster(at, paragraphLevel).endsLine = true;
    }

    // The reference is valid until the next cluster is added. The advance is 0 and endsLine is
    // false until the caller sets them.
    TextCluster& AddCluster(size_t character, uint8_t level) {
        TextCluster& cluster = text.clusters.emplace_back();
        cluster.firstCharacter = static_cast<uint32_t>(character);
        cluster.firstGlyph = static_cast<uint32_t>(text.glyphs.size());
        cluster.run = static_cast<uint32_t>(run);
        cluster.level = level;
        cluster.paragraphLevel = paragraphLevel;
        // The mark at the end of the text has no character to look at.
        cluster.isBlank = character < characters.size() && IsBlank(characters[character]);
        cluster.canBreakBefore = CanBreakBefore(characters, character);
        return cluster;
    }

    ShapedText& text;
    std::u32string& characters;
    std::span<const TextSprites* const> sheets;
    // One for each character of the current paragraph, starting at paragraphStart.
    std::vector<uint8_t> levels;
    size_t paragraphStart = 0;
    uint8_t paragraphLevel = 0;
    size_t run = 0;
    size_t nextSprite = 0;
};

}  // namespace

float ShapedText::AdvanceOf(const TextCluster& cluster, float fontSize) const {
    const TextStyle& style = StyleOf(cluster);
    const float size = style.size.At(fontSize);
    // A cluster without a width, like a joiner, doesn't get a cell either.
    if (cluster.advance == 0) return 0;
    // At a font size of 20 and a style size of 150%, the size is 30. A letter of 0.5 em then takes
    // 15, or 16.5 in monospace cells of 0.55em.
    return style.monospace == TextLength{} ? cluster.advance * size : style.monospace.At(size);
}

ShapedText ShapeText(RichText rich, std::shared_ptr<const Font> font,
                     std::span<const TextSprites* const> sheets) {
    ShapedText text;
    text.font = std::move(font);
    // Has to be in place before the Shaper is made, which keeps a reference to these characters
    // and may change them.
    text.rich = std::move(rich);
    Shaper(text, sheets).Shape();
    return text;
}

}  // namespace engine
