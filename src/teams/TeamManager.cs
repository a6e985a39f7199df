using QarthPlatform.Trovan;
using QarthPlatform.Trovan.Kit;

namespace Zephra;

/// <summary>This game's rules for teams: they open at a level, founding one costs rubies, and there are no hearts.</summary>
public sealed class TeamManager : Trovan
{
    public const int TeamCreatePrice = 20;

    static readonly Kept<bool> hasShownTutorial = new("HasShowTeamTutorial"), hasEverJoined = new("HasEverJoinTeamKey"),
        isCreating = new("TEAM_CREATING");

    static readonly PerRun<bool> hasHearts = new();

    /// <summary>
    /// Connects the teams with the network's state, the player's name and the lists on the screen. Called at every start.
    /// </summary>
    public static void Register()
    {
        Templates.Add(nameof(TeamListItem), TeamListItem.Build);
        Templates.Add(nameof(TeamMemberListItem), TeamMemberListItem.Build);
        GlobalNetworkChecker.OnNetworkStateChanged += TeamDBController.Instance.OnConnectionChanged.ThrottleInvoke;
        UserNickNameManager.Add(UserNickNameManager.Service.Team,
            new(() => TeamDBController.Instance.MyData.Name, TeamDBController.Instance.ChangeNameAsync,
                IsRead: () => TeamDBController.Instance.IsNameRead));
    }

    /// <summary>Whether team mates can send each other hearts. This game doesn't use them.</summary>
    public static bool HasHearts { get => hasHearts.Value; set => hasHearts.Value = value; }

    public static bool IsAvailableLevel => Opening.Teams.IsReached;

    public static bool HasShownTutorial { get => hasShownTutorial.Value; set => hasShownTutorial.Value = value; }

    /// <summary>Whether the player has ever been in a team founded by somebody else.</summary>
    public static bool HasEverJoinTeam { get => hasEverJoined.Value; set => hasEverJoined.Value = value; }

    public static bool CanShowTutorial() => IsAvailableLevel && !HasShownTutorial;

    public override bool IsOpen => IsAvailableLevel;
    public override bool EnableHeartSystem => HasHearts;

    /// <summary>
    /// Returns whether the player can pay for a team. A player with too few rubies is led to the shop instead of getting an error message.
    /// </summary>
    public override bool BeforeCreateMyTeam(out string failMessage)
    {
        failMessage = "";
        if (Wallet.Owns("coin", TeamCreatePrice)) return true;
        StorePopup.Open(lacksCoins: true).Forget();
        return false;
    }

    public override void AfterCreateMyTeam(Team team) =>
        Goods.Pay("coin", TeamCreatePrice, nameof(COFFREY_WHERE.teamscene_create), nameof(COFFREY_WHERE.teamscene_create));

    public override bool IsCreatingMyTeam { get => isCreating.Value; set => isCreating.Value = value; }

    /// <summary>Logs that the player has joined a team for the first time. There's no gift for it.</summary>
    public static void AfterJoinTeam() =>
        CoffreyLogger.InventoryLog(CoffreyStatus.EARN, nameof(COFFREY_WHERE.teamscene_firstjoin), "coin", 0);

    public override Phrase GetTeamCreatePriceText() => Phrase.Foreign($"{TeamCreatePrice}");
    public override Phrase GetUnlockText() => IsAvailableLevel ? default : new Phrase("Reach Level {0} to Unlock", Opening.Teams.Level);
}
