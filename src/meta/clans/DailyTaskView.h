/*
 * Declares a view that lists the clan's members, invitations and free places as rows, next to a
 * reward block, a star counter and an experience bar. Each of the three kinds of row has its own
 * template, pool and vector of rows. The update is split into a step for each part of the screen,
 * and a Shape carries the numbers of rows to MakeRows. Stars still in flight and requests in
 * progress are kept as plain state in the object, apart from the references to controls.
 */
#pragma once

#include "engine/particles/ParticleSystem.h"
#include "meta/clans/MemberItems.h"
#include "meta/clans/PageItems.h"
#include "meta/clans/RankController.h"
#include "ui/controls/UIProgressBar.h"
#include "ui/controls/UITimer.h"
#include "ui/controls/UITween.h"
#include "ui/lists/ObjectPool.h"
#include "widgets/BaseView.h"
#include "widgets/rewards/SimpleFlyingTweener.h"
#include "widgets/rewards/StarToChestSource.h"

namespace meta {

// The daily task of the clan: how many stars each member has contributed, and buttons to contribute more.
class DailyTaskView : public widgets::BaseView {
public:
    void ClickInfo();
    void ClickGetReward();
    void ClickAddStar();
    void ClickAddAdStar();
    void ClickAddExp();
    // Sorts by stars, the highest first. If two members are equal, the one with the latest star comes first.
    static void SortMembers(std::vector<std::shared_ptr<net::Member>>& members, TimeInterval interval);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnAppPaused(bool isPaused) override;

protected:
    void OnUpdateData(bool animated) override;

private:
    // How many rows the list needs for members, invited players and free places.
    struct Shape {
        size_t members = 0;
        size_t invites = 0;
        // Signed, unlike the two counts above: a subtraction in signed arithmetic can go below
        // zero here, while a size_t would wrap round to a huge number.
        int32_t empty = 0;
        bool hasLimit = false;
        // Compares all four fields, so {3, 1, 2, false} and {3, 1, 2, true} differ although they
        // have the same numbers of rows.
        bool operator==(const Shape&) const = default;
    };

    // Takes a clan that it may change, unlike UpdateReward and UpdateStars, because SortMembers
    // works on the vector it is given and not on a copy.
    void UpdateMembers(net::Clan& clan);
    void MakeRows(const Shape& shape);
    void UpdateReward(const net::Clan& clan, bool animated);
    void UpdateStars(const net::Clan& clan);
    void UpdateExperience();
    void FlyStar(bool isFromAd);
    void LandStar(ui::TypeDirection direction);
    void RewardAdStar();
    void FinishClaim();
    void FollowAds() { UpdateData(true); }
    static void OfferName();
    static void OfferPrize();

    engine::Ref<TimeIntervalSwitchPanel> intervalSwitch;
    engine::Ref<engine::RectTransform> viewport;
    engine::Ref<engine::RectTransform> rowsParent;
    engine::Ref<ui::ObjectPool> memberPool, invitePool, emptyPool, finalPool;
    engine::Ref<DailyTaskMemberItem> memberTemplate;
    engine::Ref<InviteMemberItem> inviteTemplate;
    engine::Ref<EmptyMemberItem> emptyTemplate;

    engine::Ref<ui::UITween> rewardBlock, progressBlock;
    engine::Ref<engine::Text> rewardText, conditionText, clanProgressText;
    engine::Ref<ui::UIButton> claimButton;
    engine::Ref<engine::Image> claimImage, addStarImage;
    engine::Ref<engine::SceneObject> addStarButton, tournamentButton;
    engine::Ref<ui::UIButton> adStarButton;
    engine::Ref<engine::Material> grayMaterial;
    engine::Ref<RankController> rankController;
    engine::Ref<ui::UITimer> rewardTimer;
    engine::Ref<ui::UIProgressBar> expProgress;
    engine::Ref<engine::RectTransform> infoAnchor, starStart, adStarStart, starTarget;
    engine::Ref<widgets::SimpleFlyingTweener> starTemplate;
    engine::Ref<widgets::StarToChestSource> starSource;
    engine::Ref<engine::ParticleSystem> startEffect, targetEffect, claimEffect;
    engine::Ref<foundation::UISoundPlayer> starSounds;
    engine::Ref<foundation::ClipPreset> rewardClip, leftClip, centerClip, rightClip;

    // Stays in the object between updates, so a later Shape can be compared with it. The initial
    // value means no rows and no limit.
    Shape shape;
    // These three vectors hold plain pointers, which don't keep the rows alive. An entry may be
    // used only while its row exists.
    std::vector<DailyTaskMemberItem*> memberRows;
    std::vector<InviteMemberItem*> inviteRows;
    std::vector<EmptyMemberItem*> emptyRows;
    // Added to the counter's value: minus 1 for each star that is still flying to it.
    int64_t reservStars = 0;
    bool isNoBlockUpdateStars = false;
    bool isAdStarButtonWaitResponse = false;
    bool isAddingStar = false;
    bool ignoreUpdate = false;

    // Names the references and the five click handlers, so renaming one of them means changing
    // this list too. The shape, the row vectors, reservStars and the flags aren't in it and start
    // from their initial values above.
    ENGINE_CLASS(DailyTaskView, (widgets::BaseView),
                 (intervalSwitch, viewport, rowsParent, memberPool, invitePool, emptyPool, finalPool,
                  memberTemplate, inviteTemplate, emptyTemplate, rewardBlock, progressBlock, rewardText,
                  conditionText, clanProgressText, claimButton, adStarButton, claimImage, addStarImage,
                  addStarButton, tournamentButton, grayMaterial, rankController, rewardTimer, expProgress,
                  infoAnchor, starStart, adStarStart, starTarget, starTemplate, starSource, startEffect,
                  targetEffect, claimEffect, starSounds, rewardClip, leftClip, centerClip, rightClip,
                  ClickInfo, ClickGetReward, ClickAddStar, ClickAddAdStar, ClickAddExp))
};

}  // namespace meta
