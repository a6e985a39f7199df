using static SDL.SDL3;

namespace Zephra.Desktop;

/// <summary>Reads the player's language and region from the operating system.</summary>
static unsafe class SystemLocale
{
    /// <summary>Returns a locale such as "de-DE" or "de", or null if the system has no language.</summary>
    public static string? Find()
    {
        if (OperatingSystem.IsLinux()) return FindOnLinux();
        using var locales = SDL_GetPreferredLocales();
        return locales is { Count: > 0 } ? Name(PtrToStringUTF8(locales[0].language), PtrToStringUTF8(locales[0].country)) : null;
    }

    /// <summary>
    /// Reads the locale from the environment variables, as SDL ignores LC_ALL and LC_MESSAGES. LC_ALL overrides LANG completely,
    /// LC_MESSAGES only its language: the player still lives in the same country.
    /// </summary>
    static string? FindOnLinux()
    {
        string[] home = Read("LC_ALL") ?? Read("LANG") ?? [], messages = Read("LC_ALL") ?? Read("LC_MESSAGES") ?? home;
        return Name(messages.ElementAtOrDefault(0), home.ElementAtOrDefault(1) ?? messages.ElementAtOrDefault(1));
    }

    /// <summary>
    /// Reads "de" and "DE" from "de_DE.UTF-8". Null if the variable isn't set. Empty for "C" and "POSIX", which name no language.
    /// </summary>
    static string[]? Read(string variable)
    {
        if (Environment.GetEnvironmentVariable(variable) is not { Length: > 0 } value) return null;
        string[] parts = value.Split('.', '@')[0].Split('_');
        return parts is ["C" or "POSIX"] ? [] : parts;
    }

    static string? Name(string? language, string? region) => language == null || region == null ? language : $"{language}-{region}";
}
