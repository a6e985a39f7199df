namespace Zephra;

/// <summary>Reads single levels of the data set in use.</summary>
public static class LevelGameDataLoader
{
    /// <summary>The index is the level's in its pack, from 0. Null, with a line in the log, where the file holds no level.</summary>
    public static LevelData? LoadLevelGameData(int index, string path)
    {
        try
        {
            return DataBuilder.Read<LevelData>($"{Root.postfix}/{path}/{index}.bin");
        }
        catch (InvalidDataException e)
        {
            Debugger.Error(e.Message, e);
            return null;
        }
    }
}
