/*
 * Computes a signed distance field from a letter's edges. Each edge is cut into short pieces, and
 * those on the border lower the distances of the pixels around them. Once all pieces are done, a
 * sweep along each row finds the winding numbers, which decide whether a distance counts as inside
 * or outside. The distances thus come from border pieces only, but the signs from all the edges.
 */
#include "engine/text/DistanceField.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace engine {

namespace {

// Long edges are split into pieces of about this length, so that each one updates few pixels.
constexpr float pieceLength = 4;

// Mirroring reverses the sign of every winding number, which doesn't matter to IsBoundary(), as it
// only compares with 0.
OutlineEdge Transposed(const OutlineEdge& edge) { return {edge.y0, edge.x0, edge.y1, edge.x1}; }

// Whether a piece lies on the border of the letter, not in its interior. Several edges may coincide.
bool IsBoundary(std::span<const OutlineEdge> edges, const OutlineEdge& piece) {
    constexpr float same = 0.01f;
    // Windings are counted along a horizontal line through the middle of the piece. A flat piece
    // would run along that line, so the axes are swapped for it.
    const bool flat = std::abs(piece.x1 - piece.x0) > std::abs(piece.y1 - piece.y0);
    const OutlineEdge upright = flat ? Transposed(piece) : piece;
    const float x = (upright.x0 + upright.x1) / 2, y = (upright.y0 + upright.y1) / 2;
    // The winding numbers just left and right of the piece.
    int left = 0, right = 0;
    for (const OutlineEdge& original : edges) {
        const OutlineEdge edge = flat ? Transposed(original) : original;
        // Counting only one end as inclusive makes a corner shared by two edges count once. It
        // also skips horizontal edges, which would divide by zero below.
        if ((edge.y0 <= y) == (edge.y1 <= y)) continue;
        const float crossing = edge.x0 + (y - edge.y0) / (edge.y1 - edge.y0) * (edge.x1 - edge.x0);
        const int turn = edge.y1 > edge.y0 ? 1 : -1;
        // An edge within the tolerance of the piece, such as the piece's own, counts on the right
        // side only.
        if (crossing < x - same) left += turn;
        if (crossing < x + same) right += turn;
    }
    // On the outer border the numbers are, say, 0 and 1. Where the piece lies inside another
    // contour of the same direction they are 1 and 2, and it is dropped.
    return left == 0 || right == 0;
}

// Holds for each pixel the squared distance to the nearest piece so far, starting at the square of
// the spread as the upper limit. Spread() is called for each piece, then Write() once. The target
// is kept by reference and has to outlive the object.
class Distances {
public:
    Distances(float spread, const FieldTarget& target)
        : target(target),
          spread(spread),
          squares(static_cast<size_t>(target.width) * target.height, spread * spread) {}

    // Lowers the distance of every pixel that this piece is nearest to.
    void Spread(const OutlineEdge& piece) {
        // Shifts by half a pixel, so that whole numbers are pixel centers, and flips y, because
        // rows run downwards.
        const float ax = piece.x0 - target.left - 0.5f, ay = target.top - piece.y0 - 0.5f;
        const float ex = piece.x1 - piece.x0, ey = piece.y0 - piece.y1;
        const float length = ex * ex + ey * ey;
        // For a piece of length 0, "along" becomes 0 and the distance is that to its start.
        const float inverse = length > 0 ? 1 / length : 0;
        // Pixels farther away than the spread can't get below their initial value, so they are
        // left out.
        const int left = Clip(std::min(ax, ax + ex) - spread, target.width);
        const int right = Clip(std::max(ax, ax + ex) + spread + 1, target.width);
        const int top = Clip(std::min(ay, ay + ey) - spread, target.height);
        const int bottom = Clip(std::max(ay, ay + ey) + spread + 1, target.height);
        for (int y = top; y < bottom; ++y) {
            float* row = squares.data() + static_cast<size_t>(y) * target.width;
            const float dy = static_cast<float>(y) - ay;
            for (int x = left; x < right; ++x) {
                const float dx = static_cast<float>(x) - ax;
                // The nearest point as a fraction of the piece, limited to its ends. From (0, 0)
                // to (4, 0), pixel (6, 3) gives 24 / 16 = 1.5, limited to 1, and the square 2 * 2
                // + 3 * 3 = 13.
                float along = (dx * ex + dy * ey) * inverse;
                along = along < 0 ? 0 : along;
                along = along > 1 ? 1 : along;
                const float px = dx - along * ex, py = dy - along * ey;
                const float square = px * px + py * py;
                row[x] = square < row[x] ? square : row[x];
            }
        }
    }

    void Write(std::span<const OutlineEdge> edges) const {
        // The extra column is for edges that cross a row right of the picture.
        const size_t stride = static_cast<size_t>(target.width) + 1;
        std::vector<int> turns(stride * target.height);
        for (const OutlineEdge& edge : edges) Wind(edge, stride, turns);
        for (int y = 0; y < target.height; ++y) {
            int winding = 0;
            for (int x = 0; x < target.width; ++x) {
                winding += turns[y * stride + x];
                const float distance = std::sqrt(squares[static_cast<size_t>(y) * target.width + x]) / spread;
                // With a spread of 4, a distance of 2 gives 191 inside and 64 outside after
                // rounding. The upper limit of the squares keeps the value within 0 to 255.
                const float value = 127.5f + (winding != 0 ? distance : -distance) * 127.5f;
                target.pixels[y * target.pitch + x] = static_cast<uint8_t>(value + 0.5f);
            }
        }
    }

private:
    static int Clip(float value, int size) {
        // Clamps before the conversion, because converting a float that doesn't fit into an int is
        // undefined.
        return static_cast<int>(std::clamp(std::floor(value), 0.f, static_cast<float>(size)));
    }

    // Marks where the edge crosses each row, so that a running sum gives the winding number of each pixel.
    void Wind(const OutlineEdge& edge, size_t stride, std::vector<int>& turns) const {
        const float y0 = target.top - edge.y0 - 0.5f, y1 = target.top - edge.y1 - 0.5f;
        // Covers the rows from the upper end inclusively to the lower end exclusively, so edges
        // that meet at a row count once there. From 1.2 to 3 that is row 2 alone. A horizontal
        // edge covers none, which avoids a division by zero.
        const int first = Clip(std::ceil(std::min(y0, y1)), target.height);
        const int end = Clip(std::ceil(std::max(y0, y1)), target.height);
        for (int y = first; y < end; ++y) {
            const float x = edge.x0 + (static_cast<float>(y) - y0) / (y1 - y0) * (edge.x1 - edge.x0);
            // The first pixel whose center isn't left of the crossing. Crossings left of the
            // picture go to column 0, since they still affect the whole row.
            turns[y * stride + Clip(std::ceil(x - target.left - 0.5f), target.width)] += y1 > y0 ? 1 : -1;
        }
    }

    const FieldTarget& target;
    float spread;
    std::vector<float> squares;
};

}  // namespace

void DrawDistanceField(std::span<const OutlineEdge> edges, float spread, const FieldTarget& target) {
    Distances field(spread, target);
    for (const OutlineEdge& edge : edges) {
        const float dx = edge.x1 - edge.x0, dy = edge.y1 - edge.y0;
        // An edge of length 10 becomes 1 + 2 = 3 pieces.
        const int pieces = 1 + static_cast<int>(std::hypot(dx, dy) / pieceLength);
        const float stepX = dx / static_cast<float>(pieces), stepY = dy / static_cast<float>(pieces);
        for (int i = 0; i < pieces; ++i) {
            const float x = edge.x0 + stepX * static_cast<float>(i),
                        y = edge.y0 + stepY * static_cast<float>(i);
            const OutlineEdge piece{x, y, x + stepX, y + stepY};
            // Tested for each piece, because an edge may run partly inside another contour.
            if (IsBoundary(edges, piece)) field.Spread(piece);
        }
    }
    field.Write(edges);
}

}  // namespace engine
