/*
 * Fills long lists with made-up rows to exercise scrolling and the reuse of rows. Rankings creates
 * one small model for each place, and RankingRow derives everything that it shows from this
 * number. Talk keeps its messages in a vector that has to match the list's rows at all times, so
 * each change is made there first and then reported to the list. Its random numbers have a fixed
 * seed, which makes a run's sequence of changes repeatable.
 */
#include "Rankings.h"

#include <fmt/format.h>

#include "engine/layout/LayoutRebuilder.h"
#include "engine/types/DefineType.h"
#include "net/account/Profile.h"
#include "net/events/EventPlayerData.h"

using engine::ListEnd;

ENGINE_TYPE(RankingRow);
ENGINE_TYPE(Rankings);
ENGINE_TYPE(Talk);

namespace {

struct Ranked : net::IDataID {
    // The place serves as the id, so the own row in the header and the same place in the list have
    // equal ids.
    std::string GetID() const override { return fmt::format("{}", place); }

    int place = 0;
};

constexpr std::string_view names[] = {
    "Ariadna", "Bertram the Bold", "Cyr", "Дмитрий", "Esmeralda of Riverwood", "Fenn", "Gudrun", "Hal"};
constexpr std::string_view avatars[] = {"Knight", "Axeman", "Rogue", "Fire_Mage", "Arbalester", "Healer"};
constexpr std::string_view text =
    "The towers in the snow are hard to take while the mages stand behind a wall of ogres, so let the "
    "archers begin, keep a healer near the gate, and save your strongest spell for the last wave; whoever "
    "has a better plan may write it here, and we shall try it tonight with all who are awake and have some "
    "energy left";

}  // namespace

void RankingRow::UpdateData(const net::ModelItem& model) {
    // The cast is unchecked: this row may only be used with models made by Rankings.
    const int place = static_cast<const Ranked&>(*model.data).place;
    GetSceneObject().name = fmt::format("Place {}", place);
    // Place 1 is "Bertram the Bold", and place 8 starts over with "Ariadna". With 8 names and 6
    // avatars, a pair returns after 24 places.
    name->SetText(std::string(names[place % std::size(names)]));
    avatar->SetAvatar(std::string(avatars[place % std::size(avatars)]));
    // Values fall with the place, from 249999 at place 1, so the ranking is in order.
    valueText->SetText(fmt::format("{}", 250000 - place));
    // UpdatePlace() is given the place counted from 0.
    UpdatePlace(place - 1);
    UpdateBackground(model.isMy);
}

void Rankings::OnStart() {
    std::vector<std::shared_ptr<const net::IDataID>> best;
    const auto make = [](int place) {
        auto player = std::make_shared<Ranked>();
        player->place = place;
        return player;
    };
    for (int i = 1; i <= players; ++i) best.push_back(make(i));
    // Both views get the row's template before the model arrives.
    list->Init(*row);
    header->InitWithSameItemViewsHolder(*list, *row);
    // An own place of 0 means that the player isn't ranked, and gives no model.
    list->UpdateModel({ownPlace > 0 ? make(ownPlace) : nullptr, best, false});
    header->UpdateModel();
}

void Talk::OnStart() {
    for (int i = 0; i < count; ++i) messages.push_back(Write());
    // The messages have to exist first, because rows read them by index.
    ResetItems(count);
    ScrollTo(count / 2);
}

void Talk::OnUpdate() {
    // A speed of 0 leaves the velocity alone, so the list can still be scrolled by other means.
    if (speed != 0) SetVelocity({0, speed});
    for (int i = 0; i < changesAtOnce; ++i) ChangeSomething();
}

void Talk::ChangeSomething() {
    // Half of the changes are made near the rows in view.
    const int middle = GetHolders().empty() ? 0 : GetHolders()[GetHolders().size() / 2]->GetItemIndex();
    // Near the view, 12 rows are possible: around row 100 these are 94 to 105. Otherwise the range
    // is as long as the list, and the limits below catch what falls outside.
    const int range = random() % 2 ? 12 : int(messages.size());
    const int place = std::clamp(middle - range / 2 + int(random() % range), 0, int(messages.size()) - 1);
    const ListEnd stays = random() % 2 ? ListEnd::Start : ListEnd::Finish;
    switch (random() % 3) {
        case 0:
            messages.insert(messages.begin() + place, Write());
            return InsertItems(place, 1, stays);
        case 1:
            messages.erase(messages.begin() + place);
            return RemoveItems(place, 1, stays);
        default:
            // Gives 3 to 62 words, so the row's height can change.
            messages[place].words = 3 + int(random() % 60);
            UpdateItem(place, stays);
    }
}

// The index isn't needed, since UpdateViewsHolder() fills in the content for whichever message the
// row shows.
std::unique_ptr<engine::RowHolder> Talk::CreateViewsHolder(int) {
    auto& object = engine::Instantiate(row, &GetContent()->GetSceneObject());
    return std::make_unique<engine::RowHolder>(static_cast<engine::RectTransform&>(object.GetTransform()));
}

void Talk::UpdateViewsHolder(engine::RowHolder& holder) {
    const Message& message = messages[holder.GetItemIndex()];
    engine::SceneObject& object = holder.GetRoot().GetSceneObject();
    object.name = fmt::format("Message {}", message.number);
    size_t end = 0;
    // Moves to the end of one more word each time: 3 words end at 13, which gives "The towers in".
    // The check for npos matters because npos + 1 is 0, and the search would start over.
    for (int i = 0; i < message.words && end != text.npos; ++i) end = text.find(' ', end + 1);
    object.FindChild("Text")->FindComponent<engine::Text>()->SetText(
        fmt::format("{}. {}", message.number, text.substr(0, end)));
}
