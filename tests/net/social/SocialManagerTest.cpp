/*
 * Runs the linking of a player's account to outside sign-in services against a scripted server. A
 * link goes from the service's sign-in, through a request read by the peer, to a reply whose
 * outcome lands in the string done; the tests compare that string. The fixture plays both the
 * device's sign-in and the dialog that offers another account, so its fields identity and
 * wantsOther decide what the player does. The last test drives the real log-in dialog by its
 * buttons instead. Replies arrive later than the calls, so each step waits for a visible condition
 * before it checks anything.
 */
#include "net/social/SocialManager.h"

#include "engine/canvas/Canvas.h"
#include "engine/sound/SoundIndex.h"
#include "net/LinkFixture.h"
#include "net/account/ProfileFullInfo.h"
#include "net/social/LoginControl.h"
#include "ui/controls/UIButton.h"

#include <Paths.h>

namespace net {
namespace {

using ServiceEnum = SocialManager::ServiceEnum;

struct SocialManagerTest : LinkFixture, ISocialLinkDialog {
    // Replies on another thread, as some services do.
    struct Device : ISignIn {
        explicit Device(SocialManagerTest& test) : test(test) {}
        void SignIn(std::function<void(std::optional<Identity>)> callback) override {
            // The join means the callback has returned before SignIn does, so capturing the
            // parameter by reference is sound, though the callback still runs on a foreign thread.
            std::thread([&] { callback(test.identity); }).join();
        }
        void SignOut() override { test.done += "out "; }
        SocialManagerTest& test;
    };

    SocialManagerTest() {
        // The shared pointer is built with an empty owner, so it points to the fixture without
        // counting references and the container never deletes it.
        container->RegisterSingleton<ISocialLinkDialog>(
            std::shared_ptr<ISocialLinkDialog>(std::shared_ptr<void>(), this));
        for (const auto service : {ServiceEnum::fb, ServiceEnum::googleId})
            SocialManager::Register(service, std::make_unique<Device>(*this));
        LogIn();
    }
    // The registered devices refer to this fixture, so they must leave the static registry before
    // it is destroyed.
    ~SocialManagerTest() override { SocialManager::Clear(); }

    void Show(std::shared_ptr<ProfileFullInfo> account, engine::Event<bool> answer) override {
        done += account->profile->name + " ";
        // The answer is given inside Show, so the rest of the linking goes on before this call
        // returns.
        answer(wantsOther);
    }
    engine::Event<bool> Note() {
        return {nullptr, [this](bool isLinked) { done += isLinked ? "yes " : "no "; }};
    }

    std::optional<Identity> identity = Identity{"T", "Me"};
    bool wantsOther = false;
    std::string done;
};

TEST_F(SocialManagerTest, LinksAnIdentityOnce) {
    auto& google = *SocialManager::GetService(ServiceEnum::googleId);
    EXPECT_FALSE(SocialManager::AvailableService(ServiceEnum::gameCenter));
    // Result 0 links and the others don't. If result 1 brings a profile, the dialog shows its
    // name, and the player's answer decides between "no " and "yes ".
    const std::tuple<const char*, bool, const char*> cases[] = {
        {R"({"result":0})", false, "yes "},
        {R"({"result":1})", false, "no "},
        {R"({"result":5})", false, "no "},
        {"{}", false, "no "},
        {R"({"result":1,"profile":{"name":"Rook","login":"l","pass":"p"}})", false, "Rook no "},
        {R"({"result":1,"profile":{"name":"Rook","login":"l","pass":"p"}})", true, "Rook yes "},
    };
    for (const auto& [reply, wants, expected] : cases) {
        SCOPED_TRACE(reply);
        done.clear();
        wantsOther = wants;
        google.Link(Note());
        google.Link(Note());  // ignored, because the first call is still under way
        Wait([&] { return Link().HasAnyRequests(); });
        EXPECT_EQ(peer.ReadRequest(), R"({"cmd":"LinkGoogleID","name":"Me","idToken":"T","platform":1})");
        peer.Reply(reply);
        // Waiting for IsLinking to fall matters as much as the answer, because the next case's
        // Link would be ignored while this one is under way.
        Wait([&] { return !done.empty() && !google.IsLinking(); });
        EXPECT_EQ(done, expected);
    }
    EXPECT_EQ(seen, "main ");
    EXPECT_EQ(Link().GetLogin(), "l");

    // After a lost connection or a failed sign-in, the player can try again.
    google.Link(Note());
    EXPECT_TRUE(google.IsLinking());
    Link().Disconnect();
    EXPECT_FALSE(google.IsLinking());
    identity.reset();
    // Emptied after the disconnection, so that the "no " below can come just from the failed
    // sign-in.
    done.clear();
    google.Link(Note());
    Wait([&] { return !done.empty(); });
    EXPECT_EQ(done, "no ");
}

TEST_F(SocialManagerTest, ShowsTheNetworksIdentityAtOnce) {
    auto& fb = *SocialManager::GetService(ServiceEnum::fb);
    fb.Link(Note());
    Wait([&] { return Link().HasAnyRequests(); });
    // Unlike the Google request, this one carries neither a name nor a platform.
    EXPECT_EQ(peer.ReadRequest(), R"({"cmd":"LinkFB","token":"T"})");
    peer.Reply(R"({"result":0,"profile":{"facebookId":"me"}})");
    Wait([&] { return !done.empty(); });
    EXPECT_TRUE(fb.IsLinked());
}

TEST_F(SocialManagerTest, BringsAnAccountBackInTheDialog) {
    engine.resources.AddFolder(paths::Data("/templates"));
    engine.resources.AddFolder(paths::Assets("/art"));
    engine::AddSounds(engine.resources, paths::Assets("/sounds/index.json"));
    auto& canvas = engine::SceneObject::Create("Canvas");
    canvas.AddComponent<engine::Canvas>();
    auto& dialog = engine::Instantiate(engine.resources.Load<LoginControl>("Dialogs/LogIn"), &canvas);
    dialog.Show(false);
    // Calls the button's event directly, without a simulated touch, so it works even while the
    // dialog is hidden, as with "New" at the end.
    const auto click = [&](const char* name) {
        dialog.GetSceneObject().FindDeepChild(name)->FindComponent<ui::UIButton>()->m_OnClick();
    };
    EXPECT_FALSE(dialog.GetSceneObject().FindDeepChild("Apple")->IsActive());

    // If the connection is lost before the reply, the dialog doesn't stay locked.
    const auto group = dialog.GetSceneObject().FindComponent<engine::CanvasGroup>();
    engine.scenes.Keep(canvas);
    click("GoogleId");
    Wait([&] { return Link().HasAnyRequests(); });
    peer.ReadRequest();
    peer.Close();
    Wait([&] { return seen.ends_with("error "); });
    EXPECT_TRUE(group->IsInteractable());
    Connect();
    // The first reply has no profile, so the dialog unlocks and stays for another try; the second
    // brings an account, logs in as "old" and hides the dialog.
    for (const char* reply : {"{}", R"({"profile":{"name":"Rook","level":1,"login":"old","pass":"p"}})"}) {
        click("GoogleId");
        EXPECT_FALSE(group->IsInteractable());
        Wait([&] { return Link().HasAnyRequests(); });
        EXPECT_EQ(peer.ReadRequest(), R"({"cmd":"GetAccountByGoogleID","idToken":"T","platform":1})");
        peer.Reply(reply);
        Wait([&] { return group->IsInteractable() || dialog.IsHidden(); });
        for (int i = 0; i < 60; i++) engine.Step(0.016f);  // until the button's waiting sign is gone
    }
    EXPECT_EQ(Link().GetLogin(), "old");
    EXPECT_TRUE(dialog.IsHidden());
    click("New");
    // Just the length of the new login is compared: 36 characters, where "old" had three.
    EXPECT_EQ(Link().GetLogin().size(), 36u);
}

}  // namespace
}  // namespace net
