/*
 * Gives ClosedTab the title and the locked message for the ranking.
 */
namespace Zephra;

public sealed class TabMainPageRank() : ClosedTab("RANKING", "The ranking isn't open yet.")
{
    public override TabType TabType => CustomTabType.Rank;
}
