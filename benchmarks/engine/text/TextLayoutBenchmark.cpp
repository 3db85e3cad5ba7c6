#include <benchmark/benchmark.h>

#include <string>

#include "engine/text/GlyphAtlas.h"
#include "engine/text/TextQuads.h"

namespace engine {

namespace {

constexpr int labelCount = 200;

std::string LabelText(int number) {
    return "<color=#ffeb04>Level " + std::to_string(number) + "</color> of the northern forest <b>x" +
           std::to_string(number * 7) + "</b>";
}

// A screen full of texts that are all new.
void LayOutLabels(benchmark::State& state) {
    const auto font = std::make_shared<const Font>();
    GlyphAtlas atlas;
    std::vector<TextQuad> quads;
    TextSettings settings;
    settings.autoSize = state.range(0) != 0;
    for (auto _ : state) {
        quads.clear();
        for (int i = 0; i < labelCount; ++i) {
            TextLayout layout;
            layout.SetText(ShapeText(ParseRichText(LabelText(i)), font, {}));
            layout.Arrange(settings, {0, 0, 300, 90});
            AppendTextQuads(layout, {}, {}, atlas, quads);
        }
        benchmark::DoNotOptimize(quads.data());
    }
}
BENCHMARK(LayOutLabels)->ArgName("autoSize")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

// Draws a letter that is new to the atlas. A live frame may exceed its budget by this time.
void DrawLetter(benchmark::State& state) {
    const Font font;
    const Font::Choice choice = font.Pick(U"鬱", false);
    const auto& face = font.GetFace(choice.face);
    const uint32_t glyph = face->GlyphOf(U'鬱');
    for (auto _ : state) {
        state.PauseTiming();
        GlyphAtlas atlas;
        atlas.Find(face, glyph);
        state.ResumeTiming();
        atlas.DrawAll();
    }
}
BENCHMARK(DrawLetter)->Unit(benchmark::kMicrosecond);

}  // namespace

}  // namespace engine
