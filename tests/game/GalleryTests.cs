namespace Zephra.Game.Tests;

public sealed class GalleryTests
{
    public static TheoryData<string> Names => [.. Gallery.Screens.Select(screen => screen.Name)];

    /// <summary>
    /// Looks for faults that one would see in the screen's picture: an error, a missing sprite, or a text that is cut off, whichever
    /// language the player changes to. Also looks for objects with two buttons.
    /// </summary>
    [Theory]
    [MemberData(nameof(Names))]
    public void A_screen_is_shown_without_fault(string name)
    {
        List<string> faults = [];
        var stage = new Stage(320, 568);
        Startup.Register();
        Log.Written += Note;
        try
        {
            Gallery.Find(name)!.Show(stage);
            stage.Picture().Dispose();
            faults.AddRange(World.All<Button>().GroupBy(button => button.Owner).Where(buttons => buttons.Count() > 1)
                .Select(buttons => $"{buttons.Key.Path} answers each click twice"));
            foreach (var language in LocalizationTests.Languages.Reverse())
            {
                LocalizationHelper.Manager.ChangeLanguage(language);
                stage.Frames();
                faults.AddRange(World.All<Label>().Where(label => label.Overflows)
                    .Select(label => $"{label.Owner.Path} is too small for \"{label.Text}\""));
            }
        }
        finally
        {
            Log.Written -= Note;
            Profile.SetUserLv(Profile.UsualUserLv); // some screens make the player a developer
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));

        void Note(LogLevel level, string text, Exception? error)
        {
            if (level >= LogLevel.Error || text.Contains("no sprite")) faults.Add($"{text} {error}");
        }
    }
}
