/*
 * Answers translation requests from a cache, or queues them for a web service. A request that
 * isn't cached goes to translationBuffer, from where ProcessTranslation() starts a routine for it
 * when a slot is free. A routine that ends calls ProcessTranslation() again, so the queue drains
 * without a timer. The strings in underWay serve both as the count of used slots and as the filter
 * against translating the same text twice at once.
 */
#include "net/chat/MachineTranslator.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/resources/Download.h"
#include "engine/routines/Routines.h"
#include "engine/scene/Scene.h"
#include "engine/types/DefineType.h"
#include "net/link/Deployment.h"

namespace net {

ENGINE_TYPE(MachineTranslator);

MachineTranslator& MachineTranslator::Instance() {
    if (!instance) {
        auto& object = engine::SceneObject::Create("MachineTranslator");
        instance = &object.AddComponent<MachineTranslator>();
        engine::Engine::Get().scenes.Keep(object);
    }
    return *instance;
}

void MachineTranslator::AddTranslationRequestAuto(std::string text, std::string targetLanguage,
                                                  engine::Event<const TranslationArguments&> callback) {
    TranslationRequest request{std::move(text), std::move(targetLanguage), std::move(callback)};
    if (const TranslationCache* const known = Find(request))
        return request.Callback({true, known->TranslatedText});
    // Queued even if a slot is free, so that requests which have waited longer are considered
    // first.
    translationBuffer.push_back(std::move(request));
    ProcessTranslation();
}

void MachineTranslator::ProcessTranslation() {
    constexpr size_t MaxActiveRequestCount = 2;
    if (underWay.size() >= MaxActiveRequestCount) return;
    // Skip texts that are already being translated. Their requests wait for the result.
    const auto next = std::ranges::find_if(translationBuffer, [&](const TranslationRequest& waiting) {
        return std::ranges::find(underWay, waiting.GetList()) == underWay.end();
    });
    if (next == translationBuffer.end()) return;
    // Moved out before the erasure, which destroys the element and invalidates the iterator.
    TranslationRequest request = std::move(*next);
    translationBuffer.erase(next);
    engine::StartRoutine(*this, Translate(std::move(request)));
}

engine::Routine MachineTranslator::Translate(TranslationRequest request) {
    const std::string list = request.GetList();
    // Takes a slot until the erasure below. For "Hello" and "fr" the entry is "auto:fr=Hello".
    underWay.push_back(list);
    TranslationArguments result;
    // The same text may have been translated while this request was waiting.
    if (const TranslationCache* const known = Find(request)) {
        result = {true, known->TranslatedText};
    } else {
        const auto download =
            engine::StartDownload(GetDeployment().translatorAddress, {},
                                  {{"action", "Translate"}, {"list", list}}, engine::FormCoding::Parts);
        while (!download->isDone) co_await engine::NextFrame();
        if (download->error.empty()) {
            result = {true, download->bytes};
            Cache({request.Text, request.TargetLanguage, download->bytes});
        } else {
            engine::LogInfo("A message can't be translated: " + download->error);
        }
    }
    base::Guard([&] { request.Callback(result); }, engine::LogError);
    // The slot is freed before the next request is chosen. Otherwise, requests for this same text
    // would still be skipped.
    std::erase(underWay, list);
    ProcessTranslation();
}

// Ignores empty translations: they may be due to an error, and are requested again.
const MachineTranslator::TranslationCache* MachineTranslator::Find(const TranslationRequest& request) const {
    const auto known = std::ranges::find_if(cache, [&](const TranslationCache& entry) {
        return entry.Text == request.Text && entry.TargetLanguage == request.TargetLanguage;
    });
    // The pointer leads into the cache, so it is valid only until the cache changes. Both callers
    // copy the text at once.
    return known == cache.end() || known->TranslatedText.empty() ? nullptr : &*known;
}

void MachineTranslator::Cache(TranslationCache translation) {
    constexpr size_t MaxCacheSize = 256;
    constexpr ptrdiff_t CountOnClear = 32;
    // Clears a block, not one entry: 256 entries shrink to 224, so the next removal comes 32
    // additions later.
    if (cache.size() == MaxCacheSize) cache.erase(cache.begin(), cache.begin() + CountOnClear);
    cache.push_back(std::move(translation));
}

}  // namespace net
