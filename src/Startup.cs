namespace Zephra;

/// Where the game begins, in the window as on a stage.
public static class Startup
{
    /// Makes known what can be built by name.
    public static void Register()
    {
        Paragraph.Picture = number => Sprites.Find(number == 0 ? "icon_ruby" : "icon_warning");
        World.Keep(new("Pool") { new Pool() });
        World.Keep(new("back key") { new EscapeButtonHandler() });
        PopupTemplates.Register();
        Templates.Add(nameof(RubyItem), RubyItem.Build);
        PlayField.Register();
        Scenes.Add("play", PlayField.Build);
    }

    public static void Start()
    {
        Register();
        Scenes.Loaded += _ => GoOnPlaying();
        Scenes.Load("play");
    }

    /// From level to level, until there is a lobby to come from.
    static void GoOnPlaying()
    {
        var game = GameManager.Instance;
        game.OnGameResult += (isClear, _) => Play(game, game.currentLevelIndex + (isClear ? 1 : 0)).Forget();
        Begin(game, 0);
    }

    static void Begin(GameManager game, int index)
    {
        game.hud.LevelInfo.Text = $"LEVEL - {index + 1}";
        game.Init(Root.Data.pack[index]);
    }

    static async Task Play(GameManager game, int index)
    {
        await After.Seconds(1.5);
        game.Release();
        Begin(game, index % Root.Data.pack.levelRecords.Count);
    }
}
