namespace Zephra;

public static class SaveData
{
    public sealed class Record
    {
        /// <summary>The player's current main level, from 0.</summary>
        public int currentLevelIndex;
        public int getStarCount;

        /// <summary>The ruby blocks of the current level that have paid their rubies.</summary>
        public List<int> coinAddBlockIndex = [];
        public string currentBallName = "obj_ball";
        public string? trialBallName;
        public string? ballParticleName;
    }
}
