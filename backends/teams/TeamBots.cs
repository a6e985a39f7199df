using static Zephra.Backends.ChatMessage;

namespace Zephra.Backends;

/// <summary>
/// Lets the bots act in teams with players: they welcome and answer players, accept their requests to join, and ask to join themselves.
/// They decide by the chat's messages alone, so they have no state to store.
/// </summary>
sealed class TeamBots(Backend backend, Teams teams, TeamChat chat)
{
    /// <summary>
    /// The probability that a team's bots do something in a call of <see cref="Visit"/>. If they always did, they'd answer at regular
    /// intervals.
    /// </summary>
    const double Chance = 0.2;

    /// <summary>Of ten messages, about this many get an answer from a bot.</summary>
    const int AnsweredOfTen = 7;

    /// <summary>Bots join a player's team until it has this many members. The more it has, the longer they take.</summary>
    const int MembersWithBots = 12;

    /// <summary>The most messages that <see cref="WriteHistory"/> writes.</summary>
    const int MaxHistory = 4;

    /// <summary>The age up to which <see cref="WriteHistory"/> writes messages.</summary>
    static readonly TimeSpan historyLength = TimeSpan.FromHours(20);

    /// <summary>Bots answer a message or a request to join only after this time.</summary>
    static readonly TimeSpan soonestAnswer = TimeSpan.FromSeconds(8);

    /// <summary>Bots no longer answer a message that is older than this. Requests to join are answered at any age.</summary>
    static readonly TimeSpan latestAnswer = TimeSpan.FromMinutes(5);

    /// <summary>A bot writes something when nobody has written for this long.</summary>
    static readonly TimeSpan longestSilence = TimeSpan.FromHours(3);

    /// <summary>
    /// A bot asks to join a team of one player when this time has passed since the last notice in its chat, such as "Yu joined the team!".
    /// For larger teams, the time grows with the square of their size.
    /// </summary>
    static readonly TimeSpan joinPause = TimeSpan.FromMinutes(2);

    /// <summary>What bots write about when they don't answer anybody.</summary>
    static readonly string[] smallTalk = ["any", "clear", "fail", "hard"];

    /// <summary>The time after which <see cref="WriteHistory"/> may use a message again. Some languages have only a few.</summary>
    static readonly TimeSpan soonestRepeat = TimeSpan.FromDays(7);

    /// <summary>
    /// Returns the age of a message. A message from the future was written while the clock was wrong, and counts as very old.
    /// </summary>
    TimeSpan AgeOf(ChatMessage message) => backend.Clock.UtcNow - message.createdAt is { Ticks: >= 0 } age ? age : TimeSpan.MaxValue;

    bool IsPlayer(string user) => backend.Bots.Find(user) == null;

    /// <summary>
    /// Fills a team's chat with messages of the last hours if the bots have written none: they only write in teams with players, and while
    /// the services run. The messages with which a team begins are the same on every computer.
    /// </summary>
    public void WriteHistory(TeamRecord team)
    {
        MemberRecord[] bots = [.. teams.MembersOf(team._id).Where(member => !IsPlayer(member.userID))];
        // While a player is there, bots break every longer silence, so no player has been there for at least this time.
        var away = backend.Clock.UtcNow - (LastIn(team)?.createdAt ?? default) - longestSilence;
        if (bots.Length == 0 || away < TimeSpan.Zero) return;
        var random = new Random(team.name.Aggregate(chat.Log(team._id).Count(), (hash, letter) => hash * 31 + letter));
        // The newest message is recent: else, at the next visit a little later, there could be new messages from before this one.
        var newest = random.NextDouble() * (away < longestSilence ? away : longestSilence);
        var others = Enumerable.Range(1, MaxHistory - 1).Select(_ => random.NextDouble() * historyLength).Where(age => age < away);
        foreach (var time in others.Append(newest).OrderDescending().Select(age => backend.Clock.UtcNow - age))
        {
            var bot = bots[random.Next(bots.Length)];
            string text = LineFor(team, smallTalk, random);
            if (chat.Log(team._id).Any(message => message.context == text && time - message.createdAt < soonestRepeat)) return;
            chat.Write(TeamChat.NewId, team._id, Normal, bot.userID, bot.name, text, time);
        }
    }

    ChatMessage? LastIn(TeamRecord team) => chat.Log(team._id).LastOrDefault(message => message.type is Normal or Notice);

    /// <summary>Lets the bots of all teams with players act. Called every few seconds.</summary>
    public void Visit()
    {
        foreach (string id in teams.MetByPlayers())
        {
            MemberRecord[] members = [.. teams.MembersOf(id)], bots = [.. members.Where(member => !IsPlayer(member.userID))];
            if (Random.Shared.NextDouble() > Chance || teams.Find(id) is not { } team) continue;
            if (bots.FirstOrDefault(bot => bot.Authority >= TeamRank.CoLeader) is { } leader) LetIn(team, leader);
            if (bots.Length > 0) Talk(team, bots[Random.Shared.Next(bots.Length)]);
            if (members.Any(member => member.Authority == TeamRank.Leader && IsPlayer(member.userID))) LetBotJoin(team, members.Length);
        }
    }

    /// <summary>Accepts the oldest request to join, or refuses it if the team can't take the player.</summary>
    void LetIn(TeamRecord team, MemberRecord leader)
    {
        var request = chat.Log(team._id).FirstOrDefault(message => message.type == JoinRequest && AgeOf(message) > soonestAnswer);
        if (request == null) return;
        try
        {
            teams.Accept(team._id, request.userId, leader);
        }
        catch (Refusal)
        {
            teams.Refuse(team._id, request.userId);
        }
    }

    void Talk(TeamRecord team, MemberRecord bot)
    {
        if (LastIn(team) is not { } last) return;
        var age = AgeOf(last);
        bool isAnswered = IsPlayer(last.userId) && age > soonestAnswer && age < latestAnswer && last._id[^1] % 10 < AnsweredOfTen;
        if (isAnswered && last.type == Notice) Say(last.context.EndsWith("joined the team!") ? "joined" : "any");
        else if (isAnswered) Say(OccasionOf(last.context));
        else if (age > longestSilence) Say(smallTalk);

        void Say(params string[] occasions) =>
            chat.Write(TeamChat.NewId, team._id, Normal, bot.userID, bot.name, LineFor(team, occasions, Random.Shared));
    }

    /// <summary>Returns a message that the team's chat doesn't have yet, or else the one that was written longest ago.</summary>
    string LineFor(TeamRecord team, string[] occasions, Random random)
    {
        string[] lines = [.. occasions.SelectMany(occasion => backend.Bots.LinesFor(team.country, occasion))],
            said = [.. chat.Log(team._id).Select(message => message.context)];
        random.Shuffle(lines);
        return lines.MinBy(line => Array.LastIndexOf(said, line))!;
    }

    /// <summary>
    /// Guesses a message's occasion in any language: a question mark means that the player has trouble, a number with an exclamation mark
    /// that a level has been cleared.
    /// </summary>
    static string OccasionOf(string text) =>
        text.Contains('?') ? "hard" : text.Contains('!') && text.Any(char.IsDigit) ? "congratulation" : "greeting";

    /// <summary>Makes a bot without a team ask to join this one.</summary>
    void LetBotJoin(TeamRecord team, int count)
    {
        var last = chat.Log(team._id).LastOrDefault(message => message.type is Notice or JoinRequest);
        if (count >= MembersWithBots || last?.type == JoinRequest || last != null && AgeOf(last) < joinPause * count * count) return;
        Bot[] free = [.. backend.Bots.All.Where(bot => bot.Level >= team.requiredLevel && teams.IsFree(bot.Id))];
        if (free.Length == 0) return;
        var bot = free[Random.Shared.Next(free.Length)];
        try
        {
            teams.Join(team._id, new(bot.Id, bot.Name, bot.Level, 0));
        }
        catch (Refusal)
        {
            // The team has thrown out this bot before: it stays out.
        }
    }
}
