#include "engine/graphics/Material.h"

namespace engine {
namespace {

TEST(MaterialTest, HoldsValuesByPropertyAndFallsBackToTheShaders) {
    const int color = GetPropertyId("_Color");
    const int flash = GetPropertyId("_Flash");
    const int second = GetPropertyId("_SecondTex");
    Material material(Shader::GetBuiltIn("Sprite"));
    EXPECT_TRUE(material.HasProperty(flash));
    EXPECT_TRUE(material.HasProperty(GetPropertyId("_MainTex")));
    EXPECT_FALSE(material.HasProperty(second));
    EXPECT_EQ(material.GetColor(color), white);

    material.SetColor(color, {1, 0, 0, 1});
    material.SetFloat(flash, 0.5f);
    Material copy(material);
    EXPECT_TRUE(copy.IsSame(material));
    copy.SetFloat(flash, 1);
    EXPECT_FLOAT_EQ(material.GetFloat(flash), 0.5f);
    EXPECT_FALSE(copy.IsSame(material));

    {
        Texture texture(1, 1, TextureFormat::Color);
        material.SetMainTexture(&texture);
        EXPECT_EQ(material.GetMainTexture(), &texture);
    }
    EXPECT_EQ(material.GetMainTexture(), nullptr);
}

TEST(ShaderTest, ReadsPropertiesKeywordsAndPasses) {
    Shader shader("Test", R"(
#pragma keywords FIRST SECOND
#pragma pass Base opaque depth cull
#pragma pass Glow add behind
uniform vec4 _Place;
#pragma initial _Place 1 2 3 4
vec4 Shade() { return _Place; }
)");
    Material material(shader);
    ASSERT_EQ(material.GetPassCount(), 2);
    EXPECT_EQ(material.GetPassName(1), "Glow");
    EXPECT_TRUE(shader.GetPasses()[0].writesDepth);
    EXPECT_FALSE(shader.GetPasses()[1].writesDepth);
    EXPECT_EQ(material.GetVector(GetPropertyId("_Place")), glm::vec4(1, 2, 3, 4));

    material.SetKeyword(GetPropertyId("SECOND"), true);
    material.SetKeyword(GetPropertyId("UNKNOWN"), true);
    EXPECT_EQ(material.GetKeywordBits(), 2u);
    EXPECT_NE(shader.MakeFragmentText(0, 2, false).find("#define SECOND\n"), std::string::npos);
    EXPECT_EQ(shader.MakeFragmentText(0, 2, false).find("#define FIRST\n"), std::string::npos);

    for (const char* wrong :
         {"uniform int _Count;", "#pragma pass Base fast", "#pragma initial _Missing 1", "#pragma passes A"})
        EXPECT_THROW(Shader("Wrong", wrong), std::runtime_error) << wrong;
}

}  // namespace
}  // namespace engine
