/*
 * Puts a made-up account in place of the network broker, then shows the dialog. The new broker is
 * registered before the dialog is created, so a broker resolved from then on gives the heroes and
 * replays below.
 */
#include "Tips.h"

#include "StandIns.h"
#include "battle/characters/EntityConfig.h"
#include "battle/characters/Hero.h"
#include "battle_ui/replays/TipsDialog.h"
#include "engine/types/DefineType.h"

ENGINE_TYPE(Tips);

namespace {

using battle::HeroEnum;

struct HelpedAccount : NoAccount {
    HelpedAccount() {
        // The level also serves as the id, read before it is raised: the knight is "3" at level 3,
        // the rogue "6" at level 6.
        int32_t level = 3;
        for (const HeroEnum kind : {HeroEnum::Knight, HeroEnum::Archer, HeroEnum::Healer, HeroEnum::Rogue}) {
            auto& hero = heroes.emplace_back(std::make_shared<battle::Hero>(std::to_string(level)));
            hero->heroType = kind;
            hero->level = level++;
        }
    }

    void QuestGetHelpReplays(std::string_view, engine::Event<const Replays&> callback) override {
        // Answers before the method returns, with no wait for a server.
        callback(
            {MakeReplay(3, {"Knight", "Axeman", "Archer", "Fire_Mage", "Healer"}),
             MakeReplay(2, {"Axeman", "Rogue", "Archer", "Arbalester", "Frost_Mage", "Healer", "Knight"}),
             MakeReplay(1, {"Knight", "Archer"})});
    }
    const std::vector<std::shared_ptr<battle::Hero>>& GetHeroes() override { return heroes; }

    static std::shared_ptr<battle::ReplayInfo> MakeReplay(int32_t stars,
                                                          std::initializer_list<const char*> squad) {
        auto replay = std::make_shared<battle::ReplayInfo>();
        replay->stars = stars;
        // The number follows the stars, so three stars give 30 and one star gives 10.
        for (const char* kind : squad)
            replay->heroesConfigs.Add(std::make_shared<battle::EntityConfig>(kind, 10 * stars, kind));
        return replay;
    }

    std::vector<std::shared_ptr<battle::Hero>> heroes;
};

}  // namespace

void Tips::OnStart() {
    foundation::IoCContainer& services = *foundation::ObjectExtensions::GetIoC();
    services.Delete<battle_ui::INetworkBroker>();
    services.RegisterSingleton<battle_ui::INetworkBroker, HelpedAccount>();
    ui::UIControlStack::ChangeActive(stack.Get(), false);
    battle_ui::TipsDialog::CreateAndShow("1");
}
