/*
 * Draws saved preferences as an editable list in the inspector panel, which calls Draw again in
 * every frame. Each pass reads the values anew, and a control that returns a different value leads
 * to a write through Travel.Change.
 */
namespace Zephra;

/// <summary>Lists saved values by key, to change or delete them. Shows only the first ones that match the search.</summary>
public static class KeptInspector
{
    const int MaxShown = 60;
    const float ForgetWidth = 64;

    static string search = "";

    public static void Open()
    {
        CheatPadManager.CloseCheatPad();
        InspectorPanel.Open(Draw);
    }

    static void Draw(InspectorLayout layout)
    {
        layout.Label("What is kept", 20);
        if (layout.Button("Start anew with it")) Travel.StartAnew();
        search = layout.TextField("Search", search);
        // Sorting comes before the cut, so keys beyond the first 60 matches need a narrower
        // search.
        foreach (var (key, value) in Preferences.Copy().Where(kept => kept.Key.Contains(search, StringComparison.OrdinalIgnoreCase))
            .OrderBy(kept => kept.Key, StringComparer.Ordinal).Take(MaxShown))
        {
            layout.BeginHorizontal();
            // A value of another type comes back as it is, so it isn't written, but it can still
            // be forgotten.
            object edited = value switch
            {
                int number => layout.IntField(key, number),
                float number => layout.FloatField(key, number),
                string text => layout.TextField(key, text),
                _ => value,
            };
            if (!edited.Equals(value)) Travel.Change(() => Preferences.Set(key, edited));
            if (layout.Width(ForgetWidth).Button("Forget")) Travel.Change(() => Preferences.Delete(key));
            layout.EndHorizontal();
        }
    }
}
