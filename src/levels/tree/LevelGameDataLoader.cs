namespace Zephra;

/// <summary>Loads single levels of the data set in use.</summary>
public static class LevelGameDataLoader
{
    /// <summary>Loads the level at this position in its pack, from 0. Returns null, and logs an error, if the file isn't a level.</summary>
    public static LevelData? LoadLevelGameData(int index, string path)
    {
        try
        {
            return DataBuilder.Read<LevelData>($"{Root.postfix}/{path}/{index}.bin");
        }
        catch (InvalidDataException e)
        {
            Debugger.Error("A level can't be read", e);
            return null;
        }
    }
}
