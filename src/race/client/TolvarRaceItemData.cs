namespace Zephra;

/// One of the racers. Ranks and lanes count from 1.
public sealed record TolvarRaceItemData(string UserId, string Name, int Score, int Rank, int LaneNumber)
{
    public bool IsMe => UserId == KaironHelper.UserId;
}
