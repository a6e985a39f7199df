namespace Zephra;

/// <summary>Shows only a level's board, as it is before the first volley: for screenshots.</summary>
public static class AdPage
{
    /// <summary>Reads a main level, counted from 1, from its text file. Null if there's no such level.</summary>
    public static LevelData? Load(int levelIndex)
    {
        var folder = LevelFolder.Of("main", Root.postfix);
        return folder.Has(levelIndex) ? folder.Read(levelIndex) : null;
    }

    public static void MakeBoard(Stage stage, LevelData level)
    {
        var game = PlayScreens.Play(stage, level);
        game.gameStart.Owner.Active = false;
        foreach (var part in game.blockParent.Parent!.Children.ToArray())
            if (part != game.blockParent && part.Name != "frame") part.Active = false;
        stage.Frames();
    }
}
