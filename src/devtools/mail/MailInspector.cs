namespace Zephra;

/// Sends the level files, once the developer has seen where to.
public static class MailInspector
{
    static string outcome = "";
    static bool isAsking, isSending;

    public static void Open()
    {
        (outcome, isAsking) = ("", false);
        CheatPadManager.CloseCheatPad();
        InspectorPanel.Open(Draw);
    }

    static void Draw(InspectorLayout layout)
    {
        var settings = MailSettings.Current;
        layout.Label("Email", 20);
        layout.Label($"Postfix: {Root.postfix}");
        layout.Label($"To: {settings.Receiver}");
        layout.Label(outcome != "" ? outcome : settings.Missing ?? "");
        if (isSending) return;
        if (!isAsking)
        {
            isAsking = layout.Button("Send all level files");
            return;
        }
        layout.Label($"Postfix가 {Root.postfix}입니다. 진행하겠습니까?");
        if (layout.Button("YES")) Send(settings).Forget();
        if (layout.Button("NO")) isAsking = false;
    }

    static async Task Send(MailSettings settings)
    {
        (isAsking, isSending, outcome) = (false, true, "...");
        outcome = await LevelMail.Send(settings, LevelFolder.Root, Root.postfix);
        isSending = false;
    }
}
