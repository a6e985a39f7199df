namespace Zephra.Backends;

/// <summary>
/// What the world's people do where players are: they welcome, answer, let others in and knock. All of it follows from what the chat says,
/// so nothing has to be remembered, and a restart changes nothing.
/// </summary>
sealed class TeamMates(Backend home, Teams teams, TeamChat chat)
{
    /// <summary>How likely somebody says something at a visit, so that nobody answers at once or in a rhythm.</summary>
    const double Chance = 0.2;

    /// <summary>Some messages stay without an answer.</summary>
    const int Answered = 7, OfAll = 10;

    /// <summary>A team that players have founded fills up to here, ever more slowly.</summary>
    const int MostKnocks = 12;

    /// <summary>Said in a team before a player comes, and the hours between two of them.</summary>
    const int FirstLines = 5, LongestLull = 6;

    static readonly TimeSpan firstPause = TimeSpan.FromSeconds(8), longestWait = TimeSpan.FromMinutes(5), quiet = TimeSpan.FromHours(3),
        knockPause = TimeSpan.FromMinutes(2);

    static readonly string[] smallTalk = ["any", "clear", "fail", "hard"];

    /// <summary>What was said at a time that hasn't come yet, by a clock that was wrong, was said long ago.</summary>
    TimeSpan AgeOf(ChatMessage message) => home.Clock.UtcNow - message.createdAt is { Ticks: >= 0 } age ? age : TimeSpan.MaxValue;

    /// <summary>A kind of talk that needs no occasion.</summary>
    static string SmallTalk(Random random) => smallTalk[random.Next(smallTalk.Length)];

    bool IsPlayer(string user) => home.World.Find(user) == null;

    /// <summary>
    /// They only talk where a player is. Whoever comes first, or again, would find what was said weeks ago.
    /// </summary>
    public void BreakSilence(TeamRecord team)
    {
        if (!teams.MembersOf(team._id).Any(member => IsPlayer(member.userID))
            && chat.Log(team._id).LastOrDefault(message => message.type == "n") is { } last
            && home.Clock.UtcNow.AddHours(-FirstLines * LongestLull) > last.createdAt) Chatter(team);
    }

    /// <summary>Fills a team's chat with what was said before a player came, the first time the same on every machine.</summary>
    public void Chatter(TeamRecord team)
    {
        var random = new Random(team.name.Aggregate(chat.Log(team._id).Count(), static (hash, letter) => hash * 31 + letter));
        MemberRecord[] mates = [.. teams.MembersOf(team._id)];
        var time = home.Clock.UtcNow.AddHours(-FirstLines * LongestLull);
        for (int i = 0; i < FirstLines; i++)
        {
            var mate = mates[random.Next(mates.Length)];
            string text = LineFor(team, SmallTalk(random), random);
            time = time.AddHours(LongestLull * (0.2 + 0.8 * random.NextDouble()));
            chat.Write(TeamChat.NewId, team._id, "n", mate.userID, mate.name, text, time);
        }
    }

    /// <summary>Called every few seconds.</summary>
    public void Visit()
    {
        foreach (string id in teams.MetByPlayers())
        {
            MemberRecord[] members = [.. teams.MembersOf(id)], people = [.. members.Where(member => !IsPlayer(member.userID))];
            if (Random.Shared.NextDouble() > Chance || teams.Find(id) is not { } team) continue;
            if (people.FirstOrDefault(person => person.Authority >= TeamRank.CoLeader) is { } leader) LetIn(team, leader);
            if (people.Length > 0) Talk(team, people[Random.Shared.Next(people.Length)]);
            if (members.Any(member => member.Authority == TeamRank.Leader && IsPlayer(member.userID))) Knock(team, members.Length);
        }
    }

    /// <summary>The oldest request first.</summary>
    void LetIn(TeamRecord team, MemberRecord leader)
    {
        if (chat.Log(team._id).FirstOrDefault(message => message.type == "j" && AgeOf(message) > firstPause) is not { } request) return;
        try
        {
            teams.Accept(team._id, request.userId, leader);
        }
        catch (Refusal)
        {
            teams.Refuse(team._id, request.userId);
        }
    }

    void Talk(TeamRecord team, MemberRecord mate)
    {
        if (chat.Log(team._id).LastOrDefault(message => message.type is "n" or "s") is not { } last) return;
        var age = AgeOf(last);
        bool isPlayers = IsPlayer(last.userId) && age > firstPause && age < longestWait && last._id[^1] % OfAll < Answered;
        if (isPlayers && last.type == "s") Say(last.context.EndsWith("joined the team!", StringComparison.Ordinal) ? "joined" : "any");
        else if (isPlayers) Say(OccasionOf(last.context));
        else if (age > quiet) Say(SmallTalk(Random.Shared));

        void Say(string occasion) =>
            chat.Write(TeamChat.NewId, team._id, "n", mate.userID, mate.name, LineFor(team, occasion, Random.Shared));
    }

    /// <summary>What hasn't been said there yet, or not for the longest time.</summary>
    string LineFor(TeamRecord team, string occasion, Random random)
    {
        string[] lines = home.World.LinesFor(team.country, occasion), said = [.. chat.Log(team._id).Select(message => message.context)];
        random.Shuffle(lines);
        return lines.MinBy(line => Array.LastIndexOf(said, line))!;
    }

    /// <summary>Works in any language: somebody who asks has trouble, and somebody who calls out a number has cleared a level.</summary>
    static string OccasionOf(string text) =>
        text.Contains('?') ? "hard" : text.Contains('!') && text.Any(char.IsDigit) ? "congratulation" : "greeting";

    /// <summary>Somebody without a team asks to join this one.</summary>
    void Knock(TeamRecord team, int count)
    {
        var last = chat.Log(team._id).LastOrDefault(message => message.type is "s" or "j");
        if (count >= MostKnocks || last?.type == "j" || last != null && AgeOf(last) < knockPause * count * count) return;
        Person[] free = [.. home.World.People.Where(person => person.Level >= team.requiredLevel && teams.IsFree(person.Id))];
        if (free.Length == 0) return;
        var person = free[Random.Shared.Next(free.Length)];
        try
        {
            teams.Join(new(person.Id, person.Name, person.Level, 0), team._id);
        }
        catch (Refusal)
        {
            // The team refuses somebody who has been there before.
        }
    }
}
