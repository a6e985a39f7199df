namespace Zephra;

public static class SaveData
{
    public sealed class Record
    {
        /// <summary>The next main level to play, from 0.</summary>
        public int currentLevelIndex;
        public int getStarCount;

        /// <summary>The coin blocks of the current level that have given their coin.</summary>
        public List<int> coinAddBlockIndex = [];
        public string currentBallName = "obj_ball";
        public string? trialBallName;
        public string? ballParticleName;
    }
}
