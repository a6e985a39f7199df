namespace Zephra;

/// <summary>Five bots in the player's group. Only the rankings until March 2023 had them. Their stars never change.</summary>
static class MadeUpRivals
{
    /// <summary>The rankings up to this number have these bots. See <see cref="StarLeagueManager.GetRankingIndexByNow"/>.</summary>
    const int LastRanking = 630;

    static readonly Kept<RankingInfo[]> made = new("DUMMY_NEW_RANKING_INFOS", []) { Of = FirebaseRanking.GetRankingIndex };

    static readonly (int Min, int Max)[] scores = [(1, 3), (1, 3), (4, 20), (4, 20), (20, 40)];

    static readonly string[] names =
    [
        "Ada", "Ben", "Cleo", "Dan", "Elsa", "Finn", "Gia", "Hugo", "Ivy", "Jon",
        "Kira", "Leo", "Mia", "Ned", "Ola", "Pia", "Quin", "Rosa", "Sam", "Tess",
        "Uma", "Vic", "Wanda", "Xenia", "Yuri", "Zoe", "Abel", "Bea", "Carl", "Dora",
        "Emil", "Faye", "Gus", "Hana", "Igor", "Jade", "Kurt", "Lena", "Milo", "Nora",
        "Otto", "Pam", "Ralf", "Siri", "Tom", "Ursa", "Vera", "Will", "Yara", "Zack",
    ];

    /// <summary>Invents the bots for a ranking that the player joins.</summary>
    public static void Join(int ranking)
    {
        if (ranking > LastRanking) return;
        string[] called = [.. names];
        Random.Shared.Shuffle(called);
        made.Value = [.. scores.Select((score, i) => new RankingInfo("", Random.Shared.Next(score.Min, score.Max + 1), called[i]))];
    }

    public static void Leave() => made.Value = [];

    public static RankingInfo[] All => made.Value;
}
