using System.Collections.Immutable;
using QarthPlatform.Trovan.Database;

namespace QarthPlatform.Trovan;

/// <summary>The data that teams need from the game: its rules, its texts and its player. Each game derives a class of its own.</summary>
public class Trovan
{
    internal static readonly Kept<string> userName = new("QarthTrovan_UserName_Key", "");
    static readonly Kept<string> lastTeam = new("QarthTrovan_LastTeam_Key", "");
    static readonly Kept<IReadOnlyList<string>> askedTeams = new("QarthTrovan_AskedTeams_Key", []);
    static readonly Kept<IReadOnlyList<ChatMessage>> unsent = new("QarthTrovan_Unsent_Key", []);

    // ---- The player ----

    /// <summary>The player's level, counted from 0.</summary>
    public int Level { get; set; }

    /// <summary>The player's round of the golden cup.</summary>
    public int Crown { get; set; }

    /// <summary>The number of hearts that the player has sent.</summary>
    public int HelpCount { get; set; }

    public string MyTeamId { get; set; } = "";
    public string MyTeamName { get; set; } = "";
    public MemberRank Rank { get; set; }

    /// <summary>Empty until the team service has a name for the player.</summary>
    public virtual string MyUserName { get => userName.Value; set => userName.Value = value; }

    /// <summary>The name of the player's last team, until they leave it or have been told that they aren't in it any more.</summary>
    public virtual string LastTeam { get => lastTeam[MyUserId].Value; set => lastTeam[MyUserId].Value = value; }

    /// <summary>The closed teams from which an answer was still awaited when the player's data were last loaded.</summary>
    public virtual IReadOnlyList<string> AskedTeams
    {
        get => askedTeams[MyUserId].Value;
        set => askedTeams[MyUserId].Value = value;
    }

    /// <summary>The messages that the player has written and the team hasn't got yet.</summary>
    public virtual IReadOnlyList<ChatMessage> Unsent { get => unsent.Value; set => unsent.Value = value; }

    public virtual string MyUserId => KaironHelper.UserId ?? "";

    /// <summary>Null before the log-in.</summary>
    public virtual string? SessionKey => KaironHelper.IsReady ? KaironHelper.SessionKey : null;

    public virtual string CurrentLocale => NativeInterface.GetCurrentLocaleID();

    public User GetUserData() => new(MyUserName, MyUserId, MyTeamId, Rank, Level, Crown, HelpCount, CurrentLocale);

    // ---- Rules ----

    public virtual bool IsOpen => false;
    public virtual bool EnableHeartSystem => true;
    public virtual TimeSpan TeamListCachingTimeSpan => TimeSpan.FromSeconds(5);
    public virtual TimeSpan TeamInfoCachingTimeSpan => TimeSpan.FromSeconds(1);

    /// <summary>
    /// Called before the player founds a team. Returns false to prevent it: then the message is shown, unless it's empty.
    /// </summary>
    public virtual bool BeforeCreateMyTeam(out string failMessage)
    {
        failMessage = "";
        return true;
    }

    /// <summary>Called once for each team that the player founds.</summary>
    public virtual void AfterCreateMyTeam(Team team) { }

    /// <summary>
    /// Whether a request to found a team is under way, or got no answer. If it got none, only a later run may find out whether the team
    /// exists.
    /// </summary>
    public virtual bool IsCreatingMyTeam { get; set; }

    public virtual bool BeforeRequestHeart(out string failMessage)
    {
        failMessage = "";
        return true;
    }

    public virtual void AfterRequestHeart() { }

    /// <summary>Called for each heart that the player gets, just before the overload with a <see cref="Heart"/>.</summary>
    public virtual void AfterReceiveHeart(string senderName) { }
    public virtual void AfterReceiveHeart(Heart heart) { }

    public virtual void AfterSendHeart() { }

    // ---- Texts ----

    public virtual Phrase GetTeamCreatePriceText() => "Create <sprite=0>50";
    public virtual Phrase GetUnlockText() => "Pass <color=yellow>Level 23</color> to unlock";
    public virtual string GetTeamBadgeSpriteKey(int badgeIndex) => $"img_teamBadge_{badgeIndex + 1:00}";

    // ---- Notices in the chat ----

    public virtual string GetMemberJoinedSystemMessage(string userName) => SystemMessage.Of(SystemMessage.Joined, userName);
    public virtual string GetMemberLeftSystemMessage(string userName) => SystemMessage.Of(SystemMessage.Left, userName);
    public virtual string GetJoinRequestSystemMessage(string userName) => SystemMessage.Of(SystemMessage.AskedToJoin, userName);
    public virtual string GetHeartRequestSystemMessage(string userName) => SystemMessage.Of(SystemMessage.AskedForHearts, userName);

    public virtual string GetMemberAcceptedSystemMessage(string userName, string allowUserName) =>
        SystemMessage.Of(SystemMessage.Accepted, userName, allowUserName);

    public virtual string GetMemberKickedOutSystemMessage(string userName, string kickerUserName) =>
        SystemMessage.Of(SystemMessage.KickedOut, userName, kickerUserName);

    // ---- Data for the service ----

    public virtual ImmutableDictionary<string, string> GetTeamMemberMetaData(string helpCount) =>
        ImmutableDictionary<string, string>.Empty.Add(QarthTeamDataConverter.HelpKey, helpCount);

    public virtual ImmutableDictionary<string, string> GetTeamMetaData(string badgeIndex) =>
        ImmutableDictionary<string, string>.Empty.Add(QarthTeamDataConverter.BadgeKey, badgeIndex);
}
