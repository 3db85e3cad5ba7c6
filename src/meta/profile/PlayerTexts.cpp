#include "meta/profile/PlayerTexts.h"

#include "foundation/FontLoader.h"
#include "foundation/formatting/Terms.h"
#include "foundation/formatting/Utils.h"
#include "foundation/time/Clock.h"

namespace meta::PlayerTexts {

void ShowName(const ui::WrittenText& text, const net::Profile& profile) {
    text->SetText(profile.name);
    profile.AdjustTextForList(text);
}

std::string DescribeAbsence(const net::Profile& profile) {
    constexpr int most = 6;
    const auto days =
        std::chrono::duration_cast<std::chrono::days>(foundation::Now() - profile.lastActionTime).count();
    return foundation::Terms::Say("OFFLINE") + " " +
           (days > most ? "7 " + foundation::Terms::Say("TIME_D")
                        : foundation::Utils::FormatTimeAgo(profile.lastActionTime));
}

void ShowClan(const ui::WrittenText& name, ClanEmblemControl& emblem, const net::Clan* clan) {
    emblem.SetEmblem(clan ? clan->emblem : foundation::ClanEmblemEnum::Base);
    name->SetText(clan ? clan->name : foundation::Terms::Say("NO_CLAN"));
    const auto* const fonts = foundation::FontLoader::Instance();
    if (clan && fonts) name->SetMaterial(fonts->GetMaterialForList(clan->nameColorIndex));
}

void ShowRank(widgets::RankImage& image, net::ClanRankEnum rank) {
    image.GetSceneObject().SetActive(rank != net::ClanRankEnum::NOOB);
    if (rank != net::ClanRankEnum::NOOB) image.Set(rank);
}

}  // namespace meta::PlayerTexts
