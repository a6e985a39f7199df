/*
 * Turns the version suggestions in the remote config into the records that StoreUpdateChecker
 * chooses from. The text is parsed as a JSON array first and then row by row, so a bad row costs
 * only itself. Empty or unparsable text gives an empty array.
 */
using Newtonsoft.Json.Linq;

namespace Zephra;

public interface IVersionSuggestionsGetter
{
    Task<VersionSuggestion[]> Get(CancellationToken cancel);
}

/// <summary>Reads the suggestions from the studio's remote config.</summary>
public sealed class RemoteSuggestionsGetter : IVersionSuggestionsGetter
{
    public async Task<VersionSuggestion[]> Get(CancellationToken cancel) =>
        await RemoteConfig.Get("version_suggestions") is { Length: > 0 } written ? Read(written) : [];

    /// <summary>Reads the suggestions, and leaves out those that can't be parsed.</summary>
    internal static VersionSuggestion[] Read(string suggestions)
    {
        if (Json.Compact.TryRead(suggestions, out JArray? rows, out string error))
            return [.. rows.Select(Read).OfType<VersionSuggestion>()];
        Debugger.Warning($"version_suggestions: {error}");
        return [];
    }

    static VersionSuggestion? Read(JToken row)
    {
        try
        {
            var suggestion = row.ToObject<VersionSuggestion>();
            // Reading the property parses the version's name, so a bad name throws here, inside
            // the try, and not later in StoreUpdateChecker.Choose.
            _ = suggestion?.TargetVersion;
            return suggestion;
        }
        catch (Exception e)
        {
            Debugger.Warning($"version_suggestions has a bad row: {e.Message}");
            return null;
        }
    }
}
