namespace Zephra;

/// <summary>Lists saved values by key, such as flags, dates and counts, and lets the developer change or delete them.</summary>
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
        foreach (var (key, value) in Preferences.Copy().Where(kept => kept.Key.Contains(search, StringComparison.OrdinalIgnoreCase))
                     .OrderBy(kept => kept.Key, StringComparer.Ordinal).Take(MaxShown))
        {
            layout.BeginHorizontal();
            switch (value)
            {
                case int number when layout.IntField(key, number) is var now && now != number:
                    Travel.Change(() => Preferences.SetInt(key, now));
                    break;
                case float number when layout.FloatField(key, number) is var now && now != number:
                    Travel.Change(() => Preferences.SetFloat(key, now));
                    break;
                case string text when layout.TextField(key, text) is var now && now != text:
                    Travel.Change(() => Preferences.SetText(key, now));
                    break;
            }
            if (layout.Width(ForgetWidth).Button("Forget")) Travel.Change(() => Preferences.Delete(key));
            layout.EndHorizontal();
        }
    }
}
