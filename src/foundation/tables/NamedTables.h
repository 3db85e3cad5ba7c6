#pragma once

#include <boost/describe/class.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/Sprite.h"
#include "engine/resources/Asset.h"
#include "engine/scene/SceneObject.h"

// Tables of sprites and templates by name. A name that doesn't exist is logged.
namespace foundation {

class NamedSprites : public engine::Asset {
public:
    struct Entry {
        std::string id;
        engine::Ref<engine::Sprite> sprite;
    };
    engine::Sprite* GetSprite(std::string_view id) const;
    // The entry with the default key. Without one, the first entry if isUseAsDefaultAnyAvaible is set.
    engine::Sprite* GetDefault() const;
    engine::Sprite* GetSpriteOrDefault(std::string_view id) const;

private:
    std::vector<Entry> sprites;
    std::string defaultSpriteKey;
    bool isUseAsDefaultAnyAvaible = true;

    ENGINE_CLASS(NamedSprites, (engine::Asset), (sprites, defaultSpriteKey, isUseAsDefaultAnyAvaible))
};

class NamedTemplates : public engine::Asset {
public:
    struct Entry {
        std::string id;
        engine::Ref<engine::SceneObject> template_;
    };
    bool Has(std::string_view id) const;
    engine::SceneObject* GetTemplate(std::string_view id) const;
    engine::SceneObject* GetDefault() const;
    engine::SceneObject* GetTemplateOrDefault(std::string_view id) const;

private:
    std::vector<Entry> templates;
    std::string defaultTemplateKey;
    bool isUseAsDefaultAnyAvaible = true;

    ENGINE_CLASS(NamedTemplates, (engine::Asset), (templates, defaultTemplateKey, isUseAsDefaultAnyAvaible))
};

BOOST_DESCRIBE_STRUCT(NamedSprites::Entry, (), (id, sprite))
BOOST_DESCRIBE_STRUCT(NamedTemplates::Entry, (), (id, template_))

}  // namespace foundation
