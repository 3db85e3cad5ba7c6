/*
 * Drives a recycling list frame by frame through simulated pointer input and checks where its
 * visible rows are. NumberList supplies rows that carry a number, and the fixture reads their
 * upper edges back by that number, so a row can be followed while insertions and removals shift
 * its index. The test's own vector of items has to be changed before the list is told, because
 * rows are filled from it by index. Random changes outside the view are mixed with drags, glides
 * and scrolls to show that what is in view doesn't jump.
 */
#include "engine/scroll/RecyclingList.h"

#include <gtest/gtest.h>

#include <map>
#include <random>

#include "Allocations.h"
#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/input/Input.h"
#include "engine/input/Raycasters.h"
#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"

namespace engine {
namespace {

constexpr float frame = 1.0f / 60;

// Items are numbers, and each has a height of its own, which the list doesn't know.
class NumberList : public RecyclingList {
public:
    struct Row : RowHolder {
        using RowHolder::RowHolder;
        int number = -1;
    };

    // Counts the rows made, so that a test can tell reuse from creation. The row lies below the
    // content, and the holder keeps only a reference to it.
    std::unique_ptr<RowHolder> CreateViewsHolder(int) override {
        ++created;
        auto& row = SceneObject::Create("Row", &GetContent()->GetSceneObject()).AddComponent<RectTransform>();
        return std::make_unique<Row>(row);
    }
    // Translates the item's current index into its lasting number. The number stays in the holder
    // until it is filled again, even when the index changes.
    void UpdateViewsHolder(RowHolder& holder) override {
        ++bound;
        static_cast<Row&>(holder).number = items[holder.GetItemIndex()];
    }
    // Looks the height up by number, not by index, so Update must have filled the holder before.
    float UpdateItemSizeOnTwinPass(RowHolder& holder) override {
        const float height = heights[static_cast<Row&>(holder).number];
        holder.GetRoot().SetSize(1, height);
        return height;
    }

    // Returns the new item's number, which is its position in heights. Nothing is taken out of
    // heights, so numbers stay unique and valid after an item is removed.
    int Add(float height) {
        heights.push_back(height);
        return int(heights.size()) - 1;
    }
    // Without a height, items get 40 to 299 pixels in a repeating pattern: item 8 gets 40 + 296 %
    // 260 = 76. It appends to items but resets the list to count, so it must start with no items.
    void Fill(int count, float height = 0) {
        for (int i = 0; i < count; ++i) items.push_back(Add(height > 0 ? height : float(40 + i * 37 % 260)));
        ResetItems(count);
    }

    // Runs "change" between the input of a frame and the movement of the list.
    void OnUpdate() override {
        // The field is emptied before the function runs, so a change happens in one frame only.
        if (change) std::exchange(change, nullptr)();
    }
    std::function<void()> change;

    using RecyclingList::keepsFinish;
    using RecyclingList::restsAtFinish;

    // The list's index leads to a number here, and the number leads to a height in the next
    // vector.
    std::vector<int> items;
    std::vector<float> heights;
    int created = 0, bound = 0;

    ENGINE_CLASS(NumberList, (RecyclingList))
};
ENGINE_TYPE(NumberList);

// A view of 1000 x 1000 pixels.
struct RecyclingListTest : testing::Test {
    RecyclingListTest() {
        // The reference size equals the screen, so canvas units are pixels.
        engine.referenceSize = {1000, 1000};
        engine.SetScreen({.width = 1000, .height = 1000});
        engine.resources.Add("List", [] {
            return R"({ "rect": "fill", "Image": {}, "NumberList": { "content": "Rows", "horizontal": false },
                        "children": { "Rows": { "rect": "top 0" } } })";
        });
        SceneObject& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>().GetSceneObject();
        canvas.AddComponent<CanvasRaycaster>();
        list = &Instantiate(engine.resources.Load<NumberList>("List"), &canvas);
        Step();
    }

    void Step(int frames = 1) {
        for (int i = 0; i < frames; ++i) engine.Step(frame);
    }
    // Each event gets a frame of its own. The y of a pointer grows upwards, unlike the places that
    // GetPlaces returns.
    void Point(WindowEvent::Kind kind, float y) {
        engine.input.Add({.kind = kind, .position = {500, y}});
        Step();
    }
    // Drags the list and releases it in motion.
    void Flick(float from, float to) {
        // The eight moves are equal and take a frame each. From 200 to 900 that is 87.5 pixels a
        // frame, and the last move ends exactly where the finger is lifted.
        Point(WindowEvent::Kind::PointerDown, from);
        for (int i = 1; i <= 8; ++i)
            Point(WindowEvent::Kind::PointerMoved, from + (to - from) * float(i) / 8);
        Point(WindowEvent::Kind::PointerUp, to);
    }

    // Returns the upper edges of the visible items, measured down from that of the view.
    std::map<int, float> GetPlaces() const {
        std::map<int, float> places;
        for (const auto& holder : list->GetHolders())
            places[static_cast<NumberList::Row&>(*holder).number] =
                1000 - holder->GetRoot().GetWorldCorners()[1].y;
        return places;
    }
    // Returns how far the visible items have moved down, which must be the same for all of them.
    float GetMovement(const std::map<int, float>& before) const {
        const std::map<int, float> now = GetPlaces();
        std::optional<float> movement;
        for (const auto& [number, place] : before) {
            const auto found = now.find(number);
            if (found == now.end()) continue;
            if (!movement) movement = found->second - place;
            EXPECT_NEAR(found->second - place, *movement, 0.01f) << number;
        }
        return movement.value_or(0);
    }
    // Inserts or removes items outside the view.
    void ChangeSomewhere() {
        const int first = list->GetHolders().front()->GetItemIndex();
        const int last = list->GetHolders().back()->GetItemIndex();
        // Half of the changes are right beside the view.
        const int near = random() % 2 ? 3 : list->GetCount();
        // An insertion at first pushes in above the first visible row, and one at last + 1 goes in
        // below the last. With rows 200 to 205 in view and a reach of 3, the place is one of 197
        // to 200 or of 206 to 209.
        const int before = std::uniform_int_distribution(std::max(first - near, 0), first)(random);
        const int after =
            std::uniform_int_distribution(last + 1, std::min(last + 1 + near, list->GetCount()))(random);
        const int place = random() % 2 ? before : after;
        if (random() % 3 > 0) {
            const int count = 1 + int(random() % 20);
            // Add only extends heights, so the iterator into items stays valid whichever is
            // evaluated first.
            for (int i = 0; i < count; ++i)
                list->items.insert(list->items.begin() + place, list->Add(40 + float(random() % 300)));
            list->InsertItems(place, count, random() % 2 ? ListEnd::Start : ListEnd::Finish);
        } else if (place < first || (place > last && place < list->GetCount())) {
            list->items.erase(list->items.begin() + place);
            list->RemoveItems(place, 1, random() % 2 ? ListEnd::Start : ListEnd::Finish);
        }
    }

    Engine engine;
    Ref<NumberList> list;
    // The fixed seed makes each run repeat the same changes.
    std::mt19937 random{7};
};

TEST_F(RecyclingListTest, HasRowsOnlyForWhatIsInView) {
    list->Fill(100000, 100);
    Step();
    // Ten rows of 100 pixels fill the view of 1000 exactly.
    EXPECT_EQ(list->GetHolders().size(), 10);
    EXPECT_EQ(list->GetContentSize(), 1e7);
    // The last row can't go to the top, because the content ends there, so it comes to rest at
    // 900. The places are right without another frame.
    list->ScrollTo(99999);
    EXPECT_EQ(GetPlaces(), (std::map<int, float>{{99990, 0},
                                                 {99991, 100},
                                                 {99992, 200},
                                                 {99993, 300},
                                                 {99994, 400},
                                                 {99995, 500},
                                                 {99996, 600},
                                                 {99997, 700},
                                                 {99998, 800},
                                                 {99999, 900}}));
    EXPECT_EQ(list->GetNormalisedPosition().y, 0);
    list->SetNormalisedPosition(1, 0.5f);
    Step();
    Flick(200, 900);
    Step(20);
    // Scrolling allocates no more memory than a list at rest.
    const auto countAllocations = [this] {
        const int64_t before = Allocations::Now().count;
        Step(50);
        return Allocations::Now().count - before;
    };
    const int64_t gliding = countAllocations();
    EXPECT_TRUE(list->IsMoving());
    Step(300);
    // Both counts span 50 frames, one while the list glides and one after 300 more frames have let
    // it settle.
    EXPECT_EQ(gliding, countAllocations());
    // Up to 11 rows are in view when both edges cut through one, which leaves two to spare. A list
    // that made new rows while scrolling would soon exceed this.
    EXPECT_LE(list->created, 13);
    EXPECT_EQ(list->GetHolder(0), nullptr);
}

TEST_F(RecyclingListTest, KeepsRowsUnderAFingerWhateverHappensAround) {
    list->Fill(400);
    list->ScrollTo(200);
    Step();
    Point(WindowEvent::Kind::PointerDown, 500);
    float finger = 500;
    // The finger moves slowly enough for some rows to stay in view.
    for (int i = 0; i < 600; ++i) {
        const auto before = GetPlaces();
        // Does one to three changes, as the loop includes its upper bound.
        list->change = [this, times = random() % 3] {
            for (unsigned i = 0; i <= times; ++i) ChangeSomewhere();
        };
        const float way = float(random() % 600) - 300;
        // The finger rests for 20 frames, then moves 60 to begin the drag, then wanders by up to
        // 300 a frame within the screen.
        const float next = std::clamp(finger + (i < 20 ? 0 : i == 20 ? 60 : way), 10.0f, 990.0f);
        Point(WindowEvent::Kind::PointerMoved, next);
        // The first movement only begins the drag, and doesn't scroll.
        if (i != 20) {
            // A finger going from 560 down to 460 takes the rows 100 further down, which is what
            // finger - next gives.
            EXPECT_NEAR(GetMovement(before), finger - next, 0.01f) << i;
        }
        finger = next;
    }
}

TEST_F(RecyclingListTest, NeverTurnsAGlideRound) {
    list->Fill(4000);
    for (const float way : {700.0f, -700.0f}) {
        list->ScrollTo(2000);
        Step();
        Flick(500 - way / 2, 500 + way / 2);
        int moved = 0;
        for (int i = 0; i < 200; ++i) {
            const auto before = GetPlaces();
            ChangeSomewhere();
            Step();
            const float movement = GetMovement(before);
            // A finger going up makes places smaller, so movement and way have opposite signs and
            // their product stays at or below 0. A positive one means that the glide turned round.
            EXPECT_LE(movement * way, 0.01f) << i;
            moved += movement != 0;
        }
        // Without this, a list that stood still would pass.
        EXPECT_GT(moved, 60);
    }
}

TEST_F(RecyclingListTest, LetsTheCallerSayWhatStaysInView) {
    list->Fill(40, 100);
    list->ScrollTo(10);
    Step();
    const auto insert = [this](int index, float height, ListEnd stays) {
        const int number = list->Add(height);
        list->items.insert(list->items.begin() + index, number);
        list->InsertItems(index, 1, stays);
        Step();
        return number;
    };
    // Rows 10 to 14 are at 0 to 400. As the start stays, the new row takes 500 and pushes row 15
    // down by 150.
    const int grown = insert(15, 150, ListEnd::Start);
    EXPECT_EQ(GetPlaces().at(14), 400);
    EXPECT_EQ(GetPlaces().at(grown), 500);
    EXPECT_EQ(GetPlaces().at(15), 650);
    // Now what lies below the new row stays, so the rows above go up by 130: from 500 to 370 and
    // from 400 to 270.
    const int other = insert(15, 130, ListEnd::Finish);
    EXPECT_EQ(GetPlaces().at(grown), 500);
    EXPECT_EQ(GetPlaces().at(other), 370);
    EXPECT_EQ(GetPlaces().at(14), 270);

    list->heights[other] = 230;
    // The list doesn't notice a new height by itself. The extra 100 pixels go upwards, which takes
    // row 14 from 270 to 170.
    list->MeasureItem(15, ListEnd::Finish);
    Step();
    EXPECT_EQ(GetPlaces().at(grown), 500);
    EXPECT_EQ(GetPlaces().at(14), 170);

    list->items.erase(list->items.begin() + 15);
    list->RemoveItems(15, 1, ListEnd::Finish);
    Step();
    EXPECT_EQ(GetPlaces().at(grown), 500);
    EXPECT_EQ(GetPlaces().at(14), 400);

    // Visible rows aren't filled again when rows above them are removed.
    const int bound = list->bound;
    list->items.erase(list->items.begin(), list->items.begin() + 8);
    list->RemoveItems(0, 8);
    Step();
    EXPECT_EQ(GetPlaces().at(grown), 500);
    EXPECT_EQ(list->bound, bound);

    // A new last item appears if the end of the list is in view.
    list->ScrollTo(list->GetCount() - 1);
    Step();
    // With the finish kept, the row of 170 ends at the lower edge: 1000 - 170 = 830. With the
    // start kept, the next one lies below the view.
    const int newest = insert(list->GetCount(), 170, ListEnd::Finish);
    EXPECT_EQ(GetPlaces().at(newest), 830);
    const int hidden = insert(list->GetCount(), 170, ListEnd::Start);
    EXPECT_EQ(GetPlaces().at(newest), 830);
    EXPECT_FALSE(GetPlaces().contains(hidden));
}

TEST_F(RecyclingListTest, ArrivesWhereItWasSent) {
    list->Fill(4000);
    for (const int index : {3000, 17, 2500}) {
        list->ScrollTo(index, 150);
        Step();
        EXPECT_NEAR(GetPlaces().at(index), 150, 0.01f);
    }
    int arrivals = 0, stops = 0;
    list->stopped.Add(list.Get(), [&] { ++stops; });
    EXPECT_TRUE(list->SmoothScrollTo(3999, 0.3f, 0, 1, [&] { ++arrivals; }));
    // A second scroll is refused while one is running, and the first goes on to its target.
    EXPECT_FALSE(list->SmoothScrollTo(0, 0.3f));
    // The scroll takes 18 frames and the changes stop after 15, so 25 frames cover its arrival.
    // The last item is looked up by the current count, because the changes shift indices.
    for (int i = 0; i < 25; ++i) {
        if (i < 15) ChangeSomewhere();
        Step();
    }
    EXPECT_EQ(arrivals, 1);
    EXPECT_EQ(stops, 1);
    EXPECT_NEAR(list->GetItemInset(list->GetCount() - 1, ListEnd::Finish), 0, 0.1f);

    EXPECT_TRUE(list->SmoothScrollTo(0, 1, 0, 0, [&] { ++arrivals; }));
    Step(20);
    // The finger comes down after a third of the way. That ends the scroll and reports a stop, but
    // the callback for the arrival isn't called.
    Point(WindowEvent::Kind::PointerDown, 500);
    EXPECT_FALSE(list->IsScrolling());
    const auto before = GetPlaces();
    Step(30);
    EXPECT_NEAR(GetMovement(before), 0, 0.01f);
    EXPECT_EQ(arrivals, 1);
    EXPECT_EQ(stops, 2);

    Point(WindowEvent::Kind::PointerUp, 500);
    EXPECT_TRUE(list->SmoothScrollTo(3000, 1));
    list->items.resize(5);
    // The target, item 3000, is gone, so the reset has to end the scroll as well.
    list->ResetItems(5);
    EXPECT_FALSE(list->IsScrolling());
    Step(3);
}

TEST_F(RecyclingListTest, KeepsItsDistanceFromAnEnd) {
    list->Fill(100, 100);
    list->ScrollTo(50, 30);
    Step();
    list->ResetItems(100, ListEnd::Finish);
    Step();
    EXPECT_NEAR(GetPlaces().at(50), 30, 0.01f);
    // Row 50 began 5000 pixels before the end of 100 rows. Of 80 rows, it is row 30 that does, so
    // that one appears at 30.
    list->ResetItems(80, ListEnd::Finish);
    Step();
    EXPECT_NEAR(GetPlaces().at(30), 30, 0.01f);
    // When the view shrinks, as for a keyboard, the rows at its lower edge stay there.
    int changes = 0;
    list->resized.Add(list.Get(), [&] { ++changes; });
    list->keepsFinish = true;
    list->GetRect().SetPlace("fill 0 400 0 0");
    Step();
    EXPECT_EQ(changes, 1);
    // Row 35 was at 30 + 5 * 100 = 530 and goes up with the lower edge by 400.
    EXPECT_NEAR(GetPlaces().at(35), 130, 0.01f);
    list->ResetItems(3);
    Step();
    EXPECT_EQ(GetPlaces().size(), 3);
    EXPECT_EQ(GetPlaces().at(0), 0);
    list->ResetItems(0);
    Step();
    EXPECT_TRUE(GetPlaces().empty());
}

TEST_F(RecyclingListTest, RestsAtItsEnd) {
    list->restsAtFinish = true;
    list->Fill(3, 100);
    Step(30);
    // The three rows lie against the lower edge: 1000 - 3 * 100 = 700.
    EXPECT_NEAR(GetPlaces().at(0), 700, 0.01f);
    // A new row comes from below, and the others go up with it.
    list->items.push_back(list->Add(100));
    list->InsertItems(3, 1, ListEnd::Start);
    EXPECT_TRUE(list->SmoothScrollTo(3, 0.3f, 1000, 1));
    float place = 700;
    for (int i = 0; i < 30; ++i) {
        Step();
        EXPECT_LE(GetPlaces().at(0), place);
        place = GetPlaces().at(0);
    }
    EXPECT_NEAR(place, 600, 0.1f);
    // The items aren't changed here, so index 2 would now yield number 2. Finding number 3 at the
    // end also shows that its row wasn't filled again.
    list->RemoveItems(1, 1);
    Step(30);
    EXPECT_NEAR(GetPlaces().at(3), 900, 0.1f);
}

TEST_F(RecyclingListTest, StaysAtItsEndWhenAKeyboardComesAndGoes) {
    list->keepsFinish = list->restsAtFinish = true;
    list->Fill(50, 100);
    list->ScrollTo(49, 1000, 1);
    Step(2);
    for (const char* place : {"fill 0 400 0 0", "fill"}) {
        list->GetRect().SetPlace(place);
        // Comparing with a string_view compares the text; two char pointers would compare
        // addresses.
        const float end = place == std::string_view("fill") ? 1000 : 600;
        for (int i = 0; i < 30; ++i) {
            Step();
            // Checked in each frame, so that a jump that is put right a frame later fails too.
            ASSERT_NEAR(GetPlaces().at(49), end - 100, 0.01f) << place << i;
        }
    }
}

TEST_F(RecyclingListTest, TellsOfChangesInAShortList) {
    list->Fill(3, 100);
    // Lets the changes from filling the list pass before the listener is added.
    Step(2);
    int changes = 0;
    list->valueChanged.Add(list.Get(), [&](const glm::vec2&) { ++changes; });
    Step(5);
    EXPECT_EQ(changes, 0);
    list->items.push_back(list->Add(100));
    list->InsertItems(3, 1, ListEnd::Finish);
    Step(5);
    EXPECT_EQ(changes, 1);
    // Four rows still fit, so they stay at the top even though the finish was to be kept.
    EXPECT_EQ(GetPlaces().at(0), 0);
    EXPECT_EQ(GetPlaces().at(3), 300);
}

}  // namespace
}  // namespace engine
