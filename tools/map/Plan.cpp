#include "Plan.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <numbers>
#include <stdexcept>

namespace map {

namespace {

constexpr double halfWidth = 0.58;
// Things to tap are at most this far from the middle of the map, because buttons cover its sides.
constexpr double clear = 0.235;
constexpr double mountainFade = 0.45;

Point Mix(const Point& a, const Point& b, double share) {
    return {a.x + (b.x - a.x) * share, a.y + (b.y - a.y) * share};
}

// Returns a smooth line through all points but the first and the last, with points at even distances.
Line Smooth(const Line& points) {
    Line fine;
    for (size_t i = 1; i + 2 < points.size(); ++i)
        for (int part = 0; part < 40; ++part) {
            const double t = part / 40.0;
            const auto at = [&](double Point::*axis) {
                const double a = points[i - 1].*axis, b = points[i].*axis, c = points[i + 1].*axis,
                             d = points[i + 2].*axis;
                return 0.5 * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t +
                              (3 * b - a - 3 * c + d) * t * t * t);
            };
            fine.push_back({at(&Point::x), at(&Point::y)});
        }
    Line even{fine.front()};
    for (const Point& next : fine)
        while (Distance(even.back(), next) >= Plan::step)
            even.push_back(Mix(even.back(), next, Plan::step / Distance(even.back(), next)));
    return even;
}

double FindDistance(const Point& place, const Line& line) {
    double least = 10;
    for (const Point& point : line)
        if (std::abs(point.y - place.y) < least) least = std::min(least, Distance(point, place));
    return least;
}

// Returns how wooded a place is, from -1 to 1.
double Wave(const Point& place) {
    return 0.5 * std::sin(5.1 * place.x + 2.3 * std::sin(1.9 * place.y)) +
           0.5 * std::sin(3.7 * place.y + 2.9 * std::sin(2.7 * place.x + 0.8 * place.y));
}

}  // namespace

double Distance(const Point& a, const Point& b) { return std::hypot(a.x - b.x, a.y - b.y); }

Plan::Plan(const std::vector<Biome>& biomes) {
    if (std::ssize(biomes) != biomeCount)
        throw std::runtime_error("The table has the wrong number of biomes");
    PlaceTowers();
    PlaceChallenges();
    PlaceRivers();
    PlaceAnchors();
    Sow(biomes);
}

void Plan::PlaceTowers() {
    constexpr int count = biomeCount * towersInBiome;
    // The last tower is so far below the end of the map that it can be scrolled to the middle of the screen.
    constexpr double first = 0.78, last = 53.5;
    // Additional distance between two towers with a gate, a biome's border or the last bridge between them.
    constexpr double gate = 0.25, border = 0.62, bridge = 0.25;
    // The distance between the towers of the first biomes. Later towers share the rest of the map.
    constexpr double distance = 0.40983193;
    constexpr int early = 2 * towersInBiome;
    constexpr double rest =
        last - first - (biomeCount - 1) * border - biomeCount * gate - bridge - early * distance;
    constexpr double laterDistance = rest / (count - 1 - early);
    double y = first, phase = 0.9;
    for (int i = 0; i < count; ++i) {
        const double own = std::sin(i * 2.3) + std::sin(i * 1.1 + 2);
        towers.push_back({0.19 * std::sin(phase) + 0.015 * own, y});
        phase += 1.15 + 0.35 * std::sin(i * 0.47);
        const double next = i < early ? distance : laterDistance;
        y += next;
        if ((i + 1) % towersInBiome == 0 && i + 1 < count) {
            borders.push_back(y - next / 2 + border / 2);
            y += border;
        } else if ((i + 1) % gateEvery == 0) {
            y += gate;
        } else if (i + 2 == count) {
            y += bridge;
        }
    }
    Line points{{0, -2}, {0.1, -1.4}, {0.05, -0.2}};
    points.insert(points.end(), towers.begin(), towers.end());
    // The way ends at the last tower.
    for (const double after : {0.05, 0.2}) points.push_back({towers.back().x, towers.back().y + after});
    way = Smooth(points);
    for (size_t i = gateEvery; i < towers.size(); i += gateEvery)
        gates.push_back(FindStraight(towers[i - 1], towers[i]));
    PlacePlaza();
}

// Places a round line that fills a disc. The way hides the seam between its ends.
void Plan::PlacePlaza() {
    constexpr int corners = 24;
    const Point& tower = towers.back();
    const Point& before = *std::ranges::find_if(
        way, [&](const Point& point) { return Distance(point, tower) < plazaSize / 2; });
    const double seam = std::atan2(before.y - tower.y, before.x - tower.x);
    // The first and the last point of a line aren't drawn.
    for (int i = -1; i <= corners + 1; ++i) {
        const double angle = seam + 2 * std::numbers::pi * i / corners;
        plaza.push_back(
            {tower.x + plazaSize / 4 * std::cos(angle), tower.y + plazaSize / 4 * std::sin(angle)});
    }
}

// Returns the point between two towers, and away from both, at which the way runs most directly up the map.
Point Plan::FindStraight(const Point& from, const Point& to) const {
    constexpr double above = 0.29, below = 0.29;
    const auto slant = [&](size_t i) { return std::abs(way[i + 1].x - way[i - 1].x); };
    size_t best = 0;
    for (size_t i = 1; i + 1 < way.size(); ++i)
        if (way[i].y > from.y + above && way[i].y < to.y - below && (best == 0 || slant(i) < slant(best)))
            best = i;
    return way[best];
}

// Places each challenge beside the tower that opens it, on the side with more room.
void Plan::PlaceChallenges() {
    constexpr size_t count = 30;
    for (size_t i = 0; i < count; ++i) {
        const double from = i + 1 < count ? towers[std::min<size_t>(7 + 4 * i, 115)].y : towers[118].y;
        Point best;
        double most = 0;
        for (double x : {-clear, clear})
            for (double y = from - 0.1; y < from + 0.5; y += 0.02) {
                const Point place{x, y};
                double room = FindDistance(place, way);
                for (const Point& gate : gates) room = std::min(room, Distance(gate, place) - 0.15);
                for (const Point& other : challenges) room = std::min(room, Distance(other, place) - 0.3);
                if (room > most) {
                    most = room;
                    best = place;
                }
            }
        challenges.push_back(best);
        const Point& fork = *std::ranges::min_element(way, {}, [&](const Point& point) {
            return Distance(point, {best.x, best.y - 0.06});
        });
        const Point bend = Mix(fork, best, 0.5);
        paths.push_back(Smooth({{2 * fork.x - bend.x, fork.y},
                                fork,
                                {bend.x, bend.y - 0.035},
                                {best.x, best.y + 0.01},
                                {best.x, best.y + 0.08},
                                {best.x, best.y + 0.2}}));
    }
}

// Places two rivers in each biome, where the way between two towers is free, and one before the last tower.
void Plan::PlaceRivers() {
    std::vector<size_t> gaps{towers.size() - 2};
    for (size_t biome = 0; biome < biomeCount; ++biome)
        for (const size_t tower : {5, 13}) gaps.push_back(biome * towersInBiome + tower);
    for (const size_t after : gaps) {
        const Point middle = Mix(towers[after], towers[after + 1], 0.5);
        const auto crossing =
            std::ranges::min_element(way, {}, [&](const Point& point) { return Distance(point, middle); });
        // The river crosses the way at a right angle, and winds freely beside it.
        const auto along = crossing[1], before = crossing[-1];
        const double slope = -(along.x - before.x) / std::max(0.2 * step, along.y - before.y);
        const double tilt = std::clamp(slope, -0.35, 0.35);
        Line points;
        for (double x = -0.95; x < 0.96; x += 0.1) {
            const double away = x - crossing->x;
            const double free = std::clamp(std::abs(away) - 0.1, 0.0, 0.3) / 0.3;
            points.push_back({x, crossing->y + tilt * std::clamp(away, -0.15, 0.15) +
                                     0.07 * free * std::sin(7 * x + static_cast<double>(after))});
        }
        constexpr int reach = 3;
        rivers.push_back(
            {Smooth(points), {crossing - reach - 1, crossing + reach + 2}, after / towersInBiome});
    }
}

// Places the balloons where they cover nothing that can be tapped.
void Plan::PlaceAnchors() {
    constexpr int count = 30;
    // A balloon is wider than a tower, and has to stay nearer to the middle.
    constexpr double balloon = clear - 0.015;
    // Keeps the balloon off the boss at the last tower.
    const double highest = towers.back().y - 0.3;
    for (int i = 0; i < count; ++i) {
        Point best;
        double most = 0;
        for (double x : {-balloon, balloon})
            for (double y = 0.95 + 1.8 * i; y < std::min(2.15 + 1.8 * i, highest); y += 0.05) {
                double room = 1;
                for (const auto* places : {&towers, &challenges, &gates})
                    for (const Point& place : *places) room = std::min(room, Distance(place, {x, y}));
                if (room <= most) continue;
                most = room;
                best = {x, y};
            }
        anchors.push_back(best);
    }
}

size_t Plan::FindBiome(double y) const {
    return static_cast<size_t>(std::ranges::count_if(borders, [&](double border) { return border < y; }));
}

double Plan::FindRoom(const Point& place) const {
    constexpr double halfWay = 0.045, halfPath = 0.025, halfRiver = 0.075;
    double room = FindDistance(place, way) - halfWay;
    for (const Line& path : paths) room = std::min(room, FindDistance(place, path) - halfPath);
    for (const River& river : rivers) room = std::min(room, FindDistance(place, river.line) - halfRiver);
    // Towers, challenges and gates stand upright, and would be covered by things in front of them.
    const auto keepOff = [&](const std::vector<Point>& all, double radius) {
        for (const Point& one : all)
            if (std::abs(one.y - place.y) < 0.5)
                room = std::min(room, Distance({one.x, one.y + 0.02}, place) - radius);
    };
    keepOff(towers, 0.12);
    keepOff(challenges, 0.1);
    keepOff(gates, 0.16);
    return room;
}

void Plan::Sow(const std::vector<Biome>& biomes) {
    const Point& last = towers.back();
    const auto& mountains = biomes.back().heights.pictures;
    for (const Landmark& mark : biomes.back().lair)
        things.push_back({mark.picture,
                          {last.x + mark.x, last.y + mark.y},
                          mark.size,
                          false,
                          std::ranges::count(mountains, mark.picture) > 0 ? mountainFade : 0});
    // Wood and floor have their own dice, so that changes in a later biome leave the earlier ones alone.
    Dice dice;
    for (size_t i = 0; i < biomes.size(); ++i) {
        const double from = i == 0 ? bottom : borders[i - 1];
        const double to = i < borders.size() ? borders[i] : last.y - lairSize;
        SowHeights(biomes[i], from, to, dice);
        SowSights(biomes[i], from, to, dice);
    }
    Dice woodDice(1249030722), floorDice(1731009949);
    SowWood(biomes, woodDice);
    SowFloor(biomes, floorDice);
}

// Places mountains in groups at the edge of the map, one behind the other.
void Plan::SowHeights(const Biome& biome, double from, double to, Dice& dice) {
    for (double y = from + 0.4; y < to - 0.3; y += dice.Roll(0.9, 1.5)) {
        const double side = dice.Roll(0, 1) < 0.5 ? -1 : 1;
        const double x = side * dice.Roll(0.4, 0.5);
        for (int i = 0; i < 4; ++i) {
            const Point place{x + dice.Roll(-0.09, 0.09), y + 0.055 * i};
            if (FindRoom(place) > 0.09)
                things.push_back({dice.Choose(biome.heights.pictures), place,
                                  biome.heights.size * dice.Roll(0.8, 1.1), false, mountainFade});
        }
    }
}

void Plan::SowSights(const Biome& biome, double from, double to, Dice& dice) {
    size_t next = 0;
    for (double y = from + 0.3; y < to - 0.2; y += 0.95) {
        Point best;
        double most = 0.07;
        for (int i = 0; i < 60; ++i) {
            const Point place{dice.Roll(-0.42, 0.42), y + dice.Roll(0, 0.8)};
            double room = FindRoom(place);
            for (const Thing& thing : things) room = std::min(room, Distance(thing.place, place) - 0.08);
            if (room <= most || room > 0.2) continue;
            most = room;
            best = place;
        }
        if (most <= 0.07) continue;
        things.push_back(
            {biome.sights.pictures[next++ % biome.sights.pictures.size()], best, biome.sights.size});
    }
}

void Plan::SowWood(const std::vector<Biome>& biomes, Dice& dice) {
    constexpr double distance = 0.075;
    const size_t standing = things.size();
    for (double y = bottom; y < towers.back().y - lairSize; y += distance * 0.85)
        for (double x = -halfWidth; x < halfWidth; x += distance) {
            const Point place{x + dice.Roll(-0.5, 0.5) * distance, y + dice.Roll(-0.5, 0.5) * distance};
            const Biome& biome = biomes[FindBiome(place.y + 0.25 * Wave({place.x * 2, place.y}))];
            const double size = biome.wood.size * dice.Roll(0.8, 1.1);
            const double room = FindRoom(place);
            // Trees are dense at the edge, with meadows in between.
            const double density = 0.35 + 1.5 * (std::abs(place.x) - 0.2) + 0.8 * Wave(place);
            const bool isFree =
                std::none_of(things.begin(), things.begin() + static_cast<std::ptrdiff_t>(standing),
                             [&](const Thing& thing) {
                                 return std::abs(thing.place.x - place.x) < 0.09 &&
                                        place.y > thing.place.y - 0.11 && place.y < thing.place.y + 0.12;
                             });
            if (room > 0.05 && isFree && dice.Roll(0, 1) < density)
                things.push_back({dice.Choose(biome.wood.pictures), place, size});
        }
}

void Plan::SowFloor(const std::vector<Biome>& biomes, Dice& dice) {
    for (double y = bottom; y < towers.back().y - lairSize; y += 0.09) {
        const Point place{dice.Roll(-0.5, 0.5), y};
        const Biome& biome = biomes[FindBiome(y)];
        if (FindRoom(place) > 0.02)
            things.push_back({dice.Choose(biome.floor.pictures), place, biome.floor.size, true});
    }
}

}  // namespace map
