using QarthPlatform.Trovan;

namespace Zephra.Backends.Tests;

/// Another player's game, as far as it has to do with teams.
sealed class TeamMate(string id, string name, string key) : Trovan
{
    public readonly List<string> Hearts = [];

    public TeamDBController Game { get; private set; } = null!;

    public override string MyUserId => id;
    public override string? SessionKey => key;
    public override string MyUserName { get; set; } = name;
    public override string CurrentLocale => "US";

    public override void AfterReceiveHeart(Heart heart) => Hearts.Add(heart.SenderName);

    public static TeamDBController Begin(Backend home, string name, int level = 30)
    {
        var mate = new TeamMate(name, name, home.InTurn(() => home.Sessions.Open(name))) { Level = level };
        mate.Game = new(mate);
        mate.Game.Connect();
        return mate.Game;
    }
}
