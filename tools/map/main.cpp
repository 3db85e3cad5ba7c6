// Makes the templates of the campaign's map and of its figures from their tables: map BIOMES FIGURES FOLDER.

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <map>

#include <fmt/format.h>

#include "../TableText.h"
#include "Plan.h"
#include "base/files/Files.h"
#include "base/json/JsonWriter.h"
#include "base/text/ParseNumber.h"

using map::Biome, map::Line, map::Plan, map::Point, map::Thing;

namespace {

// Turns the table of biomes into the template of the campaign's map, and the table of figures into
// small templates for heroes and bosses. main writes the figures first, and goes on to the map
// only if that succeeds. For the map it makes a Plan from the biomes, and Template writes that
// plan as changes to Map/Stage. The methods of Template append to one shared JSON writer, so the
// order of calls is the order of the output. The land is cut into stretches that list what lies in
// or near them.
class Template {
public:
    Template(const std::vector<Biome>& biomes, const Plan& plan) : biomes(biomes), plan(plan) {}

    // The writer and the dice keep their state, so call this once for each Template: a second call
    // would append to the first text.
    std::string Write() {
        Object([&] {
            Field("extends", "Map/Stage");
            Member("changes", [&] {
                Children("Content/Land", [&] { WriteLand(); });
                WriteItems("Content/Towers", plan.towers, [&] { WriteTowerPictures(); });
                WriteItems("Content/Challenges", plan.challenges, [] {});
                Children("Content/Gates", [&] { WriteGates(); });
                Children("Content/Anchors", [&] { WriteAnchors(); });
                Member("Content/Lair", [&] { Place(plan.towers.back()); });
                Children("Content/Fog", [&] { WriteFog(); });
                Children("Content/Clouds", [&] { WriteClouds(); });
            });
        });
        return writer.ToString();
    }

private:
    template <class Fill>
    void Object(const Fill& fill) {
        writer.StartObject();
        fill();
        writer.EndObject();
    }
    template <class Fill>
    void Member(std::string_view name, const Fill& fill) {
        writer.Name(name);
        Object(fill);
    }
    template <class Fill>
    void Children(std::string_view name, const Fill& fill) {
        Member(name, [&] { Member("children", fill); });
    }
    template <class T>
    void Field(std::string_view name, const T& value) {
        writer.Name(name);
        writer.Value(value);
    }
    // Four digits are precise enough for positions on the map.
    void Number(double value) { writer.Value(std::round(value * 1e4) / 1e4); }
    void Numbers(std::string_view name, std::initializer_list<double> values) {
        writer.Name(name);
        writer.StartArray();
        for (const double value : values) Number(value);
        writer.EndArray();
    }
    // Things that are lower on the map are nearer to the camera.
    void Place(const Point& place) { Numbers("position", {place.x, place.y, place.y / 10}); }

    // The places are one flat list, x and y in turn: two towers give four numbers. "fill" runs
    // while MapItems is still open, so what it writes stands beside the places.
    template <class Fill>
    void WriteItems(std::string_view name, const std::vector<Point>& places, const Fill& fill) {
        Member(name, [&] {
            Member("MapItems", [&] {
                List("places", [&] {
                    for (const Point& place : places)
                        for (const double value : {place.x, place.y}) Number(value);
                });
                fill();
            });
        });
    }

    // Both lists have one entry for each tower, in the order of the places. Dividing the index by
    // towersInBiome gives the biome: if there were 5 in each, tower 7 would be in biome 1, counted
    // from 0.
    void WriteTowerPictures() {
        List("pictures", [&] {
            for (size_t i = 0; i < plan.towers.size(); ++i)
                writer.Value(biomes[i / Plan::towersInBiome].tower);
        });
        List("sizes", [&] {
            for (size_t i = 0; i + 1 < plan.towers.size(); ++i) Number(Plan::HasBoss(i) ? 1.35 : 1);
            Number(1.9);
        });
    }

    void WriteAnchors() {
        for (size_t i = 0; i < plan.anchors.size(); ++i)
            Member(fmt::format("Anchor {}", i + 1), [&] { Place(plan.anchors[i]); });
    }

    // The child is named "Gate 1" but the lock's ID is "Gate1", without the space. The order of
    // plan.gates decides both.
    void WriteGates() {
        for (size_t i = 0; i < plan.gates.size(); ++i)
            Member(fmt::format("Gate {}", i + 1), [&] {
                Field("extends", "Map/Gate");
                Place(plan.gates[i]);
                Member("changes", [&] {
                    Member("Lock", [&] {
                        Member("LockMapItem", [&] { Field("lockTowerID", fmt::format("Gate{}", i + 1)); });
                    });
                });
            });
    }

    void WriteLand() {
        constexpr double height = 2;
        // Rounding keeps a quotient such as 2.9999 from losing its last stretch, as a plain cast
        // would. The height of the map should be a multiple of 2: with 4.8, two stretches would
        // leave the top 0.8 uncovered.
        const int count = static_cast<int>(std::lround((Plan::top - Plan::bottom) / height));
        for (int i = 0; i < count; ++i) {
            const double bottom = Plan::bottom + i * height, top = bottom + height;
            const auto stretch = [&](const char* name, const char* component, const auto& fill) {
                Member(fmt::format("{} {}", name, i), [&] {
                    Field("extends", fmt::format("Map/{}", name));
                    Member(component, [&] {
                        writer.Name("bottom");
                        Number(bottom);
                        writer.Name("top");
                        Number(top);
                        fill();
                    });
                });
            };
            stretch("Ground", "MapGround", [&] { WriteGround(bottom, top); });
            stretch("Roads", "MapRoads", [&] { WriteRoads(bottom, top); });
            stretch("Things", "MapThings", [&] { WriteThings(bottom, top); });
        }
    }

    template <class Fill>
    void List(std::string_view name, const Fill& fill) {
        writer.Name(name);
        writer.StartArray();
        fill();
        writer.EndArray();
    }

    void WriteGround(double bottom, double top) {
        constexpr double border = 0.8;
        List("layers", [&] {
            for (size_t i = 0; i < biomes.size(); ++i) {
                const double from = i == 0 ? -100 : plan.borders[i - 1];
                const double to = i < plan.borders.size() ? plan.borders[i] : 100;
                // A biome also counts in a stretch that is within 0.8 of it. One from 3 to 5 is
                // written for the stretches 2 to 4 and 4 to 6, but not for 0 to 2, as 3 - 0.8 is
                // above 2.
                if (from - border > top || to + border < bottom) continue;
                const Biome& biome = biomes[i];
                Object([&] {
                    Field("tile", biome.ground);
                    Field("from", from);
                });
                const auto patches = [&](double share, double above) {
                    Object([&] {
                        Field("tile", biome.patches);
                        Field("share", share);
                        Field("patch", biome.patchSize);
                        Field("from", above);
                        Field("to", to);
                    });
                };
                patches(biome.patchShare, from);
                // The last tower stands amid large patches.
                if (i + 1 == biomes.size()) patches(0.66, plan.towers.back().y - Plan::lairSize + 0.3);
            }
        });
    }

    struct Look {
        std::string tile;
        double width, edge;
        const char* color = "#ffffff";
        bool isWhole = false;
    };
    // Writes the parts of a line between "bottom" and "top", with one more point at each end.
    void WriteLine(const Line& line, const Look& look, double bottom, double top) {
        // The lower limit is included and the upper isn't, so a point on the limit of two
        // stretches belongs only to the higher one.
        const auto isHere = [&](size_t i) { return line[i].y >= bottom && line[i].y < top; };
        // The first point and the last two never begin a part, as a part needs a point before it
        // and two after it. A line with fewer than four points writes nothing.
        for (size_t i = 1; i + 2 < line.size(); ++i) {
            if (!isHere(i)) continue;
            // "end" stops at the first point outside the stretch, or at the last point but one. Of
            // six points with only 1 and 2 inside, i is 1, "end" becomes 3, and points 0 to 4 are
            // written.
            size_t end = i;
            while (end + 2 < line.size() && isHere(end)) ++end;
            Object([&] {
                Field("tile", look.tile);
                writer.Name("width");
                Number(look.width);
                writer.Name("edge");
                Number(look.edge);
                Field("color", look.color);
                if (look.isWhole) Field("isWhole", true);
                Field("start", static_cast<int>(i));
                List("line", [&] {
                    for (size_t point = i - 1; point <= end + 1; ++point) {
                        Number(line[point].x);
                        Number(line[point].y);
                    }
                });
            });
            // The point at "end" is outside the stretch or too near the end of the line to begin a
            // part, so the loop may step over it.
            i = end;
        }
    }

    void WriteRoads(double bottom, double top) {
        List("roads", [&] {
            for (const map::River& river : plan.rivers) {
                const Biome& biome = biomes[river.biome];
                WriteLine(river.line, {biome.bank, 0.21, 0.05, "#d8d0c0"}, bottom, top);
                WriteLine(river.line, {biome.river, 0.145, 0.02}, bottom, top);
            }
            const std::string& plaza = biomes.back().plaza;
            WriteLine(plan.plaza, {plaza, Plan::plazaSize / 2 + 0.04, 0.05}, bottom, top);
            const auto road = [&](double y) { return biomes[plan.FindBiome(y)].road; };
            // One tile serves the paths and the way in a stretch, that of the biome at its middle:
            // y = 5 for the stretch from 4 to 6. The lambda returns a copy, which this reference
            // keeps alive.
            const std::string& here = road((bottom + top) / 2);
            for (const Line& path : plan.paths) {
                WriteLine(path, {here, 0.065, 0.02, "#00000055"}, bottom, top);
                WriteLine(path, {here, 0.05, 0.012}, bottom, top);
            }
            WriteLine(plan.way, {here, 0.13, 0.035, "#00000060"}, bottom, top);
            WriteLine(plan.way, {here, 0.1, 0.02}, bottom, top);
            for (const map::River& river : plan.rivers)
                WriteLine(river.bridge, {biomes[river.biome].bridge, 0.1, 0, "#ffffff", true}, bottom, top);
        });
    }

    void WriteThings(double bottom, double top) {
        // Sorting by picture makes the order of the groups independent of the order of the things.
        // The pointers stay valid because the plan doesn't change while it is written.
        std::map<std::string, std::vector<const Thing*>> pictures;
        for (const Thing& thing : plan.things)
            if (thing.place.y >= bottom && thing.place.y < top) pictures[thing.picture].push_back(&thing);
        List("things", [&] {
            for (const auto& [picture, things] : pictures)
                Object([&] {
                    Field("picture", picture);
                    // Both settings are taken from the first thing of the group, so things with
                    // the same picture have to agree on them.
                    if (things.front()->isFlat) Field("isFlat", true);
                    if (things.front()->fade > 0) Field("fade", things.front()->fade);
                    List("places", [&] {
                        for (const Thing* thing : things)
                            for (const double value : {thing->place.x, thing->place.y, thing->size})
                                Number(value);
                    });
                });
        });
    }

    // A row of puffs of mist or cloud across the map, with "distance" between them.
    struct Row {
        double y, size, distance;
    };
    // "rows" mustn't be empty, as its lowest and highest row set the limits. The margin of 0.3
    // covers how far WriteRow moves a puff up or down: at most 0.1 by the wave and 0.09 by the
    // dice.
    void WritePuffs(std::string_view name, std::string_view extends, const std::vector<Row>& rows) {
        const auto [bottom, top] = std::ranges::minmax(rows, {}, &Row::y);
        Member(name, [&] {
            Field("extends", extends);
            Member("MapThings", [&] {
                writer.Name("bottom");
                Number(bottom.y - 0.3);
                writer.Name("top");
                Number(top.y + 0.3);
                List("things", [&] {
                    Object([&] {
                        Field("picture", extends == "Map/Fog" ? "map/Mist" : "map/Cloud");
                        List("places", [&] {
                            for (const Row& row : rows) WriteRow(row);
                        });
                    });
                });
            });
        });
    }
    void WriteRow(const Row& row) {
        // With a distance of 0.22 a row gets six puffs, from -0.62 to 0.48 before the dice move
        // them. Values in braces are computed from left to right, so each puff rolls for x, y and
        // size in this order.
        for (double x = -0.62; x < 0.64; x += row.distance) {
            const double wave = 0.07 * std::sin(5 * x + 1) + 0.03 * std::sin(13 * x);
            const Point place{x + row.distance * dice.Roll(-0.4, 0.4),
                              row.y + wave + row.distance * dice.Roll(-0.3, 0.3)};
            for (const double value : {place.x, place.y, row.size * dice.Roll(0.75, 1.3)}) Number(value);
        }
    }

    void WriteFog() {
        for (size_t i = 0; i < plan.borders.size(); ++i) {
            std::vector<Row> rows;
            for (const double away : {-0.2, -0.05, 0.1, 0.25})
                rows.push_back({plan.borders[i] + away, 1.6, 0.22});
            WritePuffs(fmt::format("Border {}", i + 1), "Map/Fog", rows);
        }
    }

    // The clouds are small and dense at the bottom, and become larger towards the top.
    void WriteClouds() {
        std::vector<Row> rows;
        // The gaps grow with y: the first rows are at 0, 0.055 and about 0.114. The size grows
        // from 0.5 to 1.04 and stays there from y = 1.2 on, while the distance goes on growing.
        for (double y = 0; y < 2.6; y += 0.055 + 0.07 * y)
            rows.push_back({y, 0.5 + 0.45 * std::min(y, 1.2), 0.085 + 0.08 * y});
        WritePuffs("Puffs", "Map/Cloud", rows);
    }

    // Template owns neither the biomes nor the plan, so both have to outlive it. In main the Plan
    // is a temporary that lives until the whole statement with Write is done.
    const std::vector<Biome>& biomes;
    const Plan& plan;
    // Fog and clouds roll the same dice, fog first, so another puff in the fog changes which rolls
    // the clouds get.
    map::Dice dice;
    base::JsonWriter writer;
};

// Makes a template for each figure on the map, and two more of each hero for buttons.
void WriteFigures(std::string_view table, const std::string& folder) {
    // A line is NAME: PICTURE SIZE, and the size may be missing. Cut returns the text before the
    // sign and leaves the rest in "picture", so the calls below have to stay in this order.
    tables::ForEachLine(table, [&](int line, bool, std::string_view picture) {
        const std::string name(tables::Cut(picture, ':'));
        picture = tables::Trim(picture);
        if (picture.empty()) throw tables::TableError(line, name + " has no picture");
        // "change" goes into the JSON as it is, without escapes. "place" has to end with a slash,
        // as the parts of the path are simply joined.
        const auto write = [&](const char* place, const char* base, const std::string& change) {
            std::filesystem::create_directories(folder + place);
            base::WriteFile(folder + place + name + ".json",
                            fmt::format(R"({{ "extends": "Map/{}", "changes": {{ {} }} }})", base, change));
        };
        const std::string_view file = tables::Cut(picture, ' ');
        const std::string_view size = tables::Trim(picture);
        if (!size.empty() && !base::ParseNumber<double>(size))
            throw tables::TableError(line, name + " has a size that isn't a number");
        // The comma belongs to the scale, so that the object stays valid JSON when there is no
        // size.
        const std::string scale = size.empty() ? "" : fmt::format(R"("scale": {}, )", size);
        // The folder of the picture decides between hero and boss, not the name.
        const bool isHero = file.starts_with("heroes/");
        write("Heroes/", isHero ? "HeroFigure" : "BossFigure",
              fmt::format(R"("Body/Picture": {{ {}"SpriteRenderer": "{}" }})", scale, file));
        if (!isHero) return;
        const std::string face = fmt::format(R"("Face": {{ "Image": "cards/{}" }})", name);
        write("HeroesButtons/", "HeroOnButton", face);
        write("HeroesButtons/Gold/", "HeroOnGoldButton", face);
    });
}

}  // namespace

int main(int argc, char** argv) {
    if (argc != 4) {
        std::fprintf(stderr, "Usage: map BIOMES FIGURES FOLDER\n");
        return 2;
    }
    const std::string folder = std::string(argv[3]) + "/Map/";
    const int status = tables::Run(argv[2], [&] { WriteFigures(base::ReadFile(argv[2]), folder); });
    return status ? status : tables::Run(argv[1], [&] {
        const std::vector<Biome> biomes = map::ReadBiomes(base::ReadFile(argv[1]));
        base::WriteFile(folder + "Campaign.json", Template(biomes, Plan(biomes)).Write());
    });
}
