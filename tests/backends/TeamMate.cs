using QarthPlatform.Trovan;

namespace Zephra.Backends.Tests;

/// <summary>Another player's game. Only its team features run.</summary>
sealed class TeamMate(string id, string name, string key) : Trovan
{
    public readonly List<string> Hearts = [];

    public TeamDBController Game { get; private set; } = null!;

    public override string MyUserId => id;
    public override string? SessionKey => key;
    public override string MyUserName { get; set; } = name;
    public override string LastTeam { get; set; } = "";
    public override IReadOnlyList<string> AskedTeams { get; set; } = [];
    public override string CurrentLocale => "US";
    public override IReadOnlyList<QarthPlatform.Trovan.ChatMessage> Unsent { get; set; } = [];

    public override void AfterReceiveHeart(Heart heart) => Hearts.Add(heart.SenderName);

    public static TeamDBController Begin(Backend backend, string name, int level = 30) =>
        new TeamMate(name, name, backend.InTurn(() => backend.Sessions.Open(name))) { Level = level }.Start();

    /// <summary>Starts this game's teams. Can be called again, like a restart of the program: what was saved stays.</summary>
    public TeamDBController Start()
    {
        Game = new(this);
        Game.Connect();
        return Game;
    }
}
