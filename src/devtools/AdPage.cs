namespace Zephra;

/// <summary>A level's board and nothing else, as it stands before the first shot: for pictures outside of the game.</summary>
public static class AdPage
{
    /// <summary>A main level as its text file has it now, from 1; null where there's none.</summary>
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
