namespace Zephra;

public static class SaveData
{
    public sealed class Record
    {
        /// The next main level to play, from 0.
        public int currentLevelIndex;
        public int getStarCount;

        /// The coin blocks of the current level that have given their coin.
        public List<int> coinAddBlockIndex = [];
        public string currentBallName = "obj_ball";
        public string? trialBallName;
        public string? ballParticleName;
    }
}
