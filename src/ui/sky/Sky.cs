namespace Zephra;

/// <summary>The background of a page: the name of its pictures, and the opacity of its parts.</summary>
public sealed record Sky(string Name)
{
    public static readonly Sky
        Lobby = new("lobby") { Stars = 1, Rays = 0.4f, HasSun = true, FarIsles = 0.18f },
        Map = new("map") { Stars = 0.6f, Clouds = 0.1f, FarIsles = 0.12f, HasBanks = false },
        Play = new("play") { Stars = 0.5f, Clouds = 0.05f, FarIsles = 0.05f, IsNight = true },
        PlayHard = Play with { Name = "play_hard" },
        PlayGoldenCup = Play with { Name = "play_goldencup" },
        GoldenCup = new("goldencup"),
        Race = new("race") { Stars = 0.8f },
        Adventure = new("adventure");

    static readonly Sky[] holidays = [.. Enum.GetValues<EVENT_TYPE>().Where(holiday => holiday != EVENT_TYPE.NONE).Order().Select(Make)];
    static readonly Sky[] holidayLobbies = [.. holidays.Select(sky => sky with { Rays = 0.3f })];

    /// <summary>The opacity of the stars, from 0 to 1.</summary>
    public float Stars { get; private init; } = 0.3f;

    /// <summary>The opacity of the rays behind the lobby's windmill, from 0 to 1. Larger rays around them have about half of it.</summary>
    public float Rays { get; private init; }

    /// <summary>The opacity of the clouds, from 0 to 1.</summary>
    public float Clouds { get; private init; } = 0.15f;

    /// <summary>The opacity of the distant islands, from 0 to 1.</summary>
    public float FarIsles { get; private init; } = 0.16f;

    public bool HasSun { get; private init; }
    public bool HasBanks { get; private init; } = true;
    public bool HasSnow { get; private init; }

    /// <summary>Whether the sky has islands of its own, as holidays do.</summary>
    public bool HasOwnIsles { get; private init; }

    /// <summary>Whether it's night, as during a level: nothing moves, and only lamps give light.</summary>
    public bool IsNight { get; private init; }

    /// <summary>Returns the sky of a holiday's own page.</summary>
    public static Sky Of(EVENT_TYPE holiday) => holidays[(int)holiday];

    /// <summary>Returns the sky of the lobby, which is decorated during a holiday.</summary>
    public static Sky OfLobby(EVENT_TYPE holiday) => holiday == EVENT_TYPE.NONE ? Lobby : holidayLobbies[(int)holiday];

    static Sky Make(EVENT_TYPE holiday) => new(holiday.ToString().ToLowerInvariant())
    {
        Stars = holiday is EVENT_TYPE.FIREWORKS or EVENT_TYPE.HALLOWEEN or EVENT_TYPE.CHRISTMAS ? 0.8f : 0.3f,
        HasOwnIsles = true,
        HasSnow = holiday == EVENT_TYPE.CHRISTMAS,
    };
}
