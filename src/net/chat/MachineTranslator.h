#pragma once

#include <deque>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/routines/Routine.h"
#include "engine/scene/SceneObject.h"

namespace net {

struct TranslationArguments {
    bool IsSuccess = false;
    std::string TransladedText;
};

// Translates messages with a web service, two at a time, and caches the results.
class MachineTranslator : public engine::Component {
public:
    // Created when first used. Survives scene changes.
    static MachineTranslator& Instance();

    // Always calls back exactly once; immediately if the translation is cached.
    void AddTranslationRequestAuto(std::string text, std::string targetLanguage,
                                   engine::Event<const TranslationArguments&> callback);

private:
    struct TranslationRequest {
        std::string Text;
        std::string TargetLanguage;
        engine::Event<const TranslationArguments&> Callback;

        // The text and its languages in the format of the service.
        std::string GetList() const { return "auto:" + TargetLanguage + "=" + Text; }
    };
    struct TranslationCache {
        std::string Text;
        std::string TargetLanguage;
        std::string TranslatedText;
    };

    void ProcessTranslation();
    engine::Routine Translate(TranslationRequest request);
    const TranslationCache* Find(const TranslationRequest& request) const;
    void Cache(TranslationCache translation);

    static inline engine::Ref<MachineTranslator> instance;

    std::deque<TranslationRequest> translationBuffer;
    std::vector<std::string> underWay;
    // The oldest translations come first, and are removed first.
    std::deque<TranslationCache> cache;

    ENGINE_CLASS(MachineTranslator, (engine::Component))
};

}  // namespace net
