/*
 * Lets a developer pick a data set and mail its level files from the inspector panel. Draw runs in
 * every frame and starts Send on a tap; Send goes on by itself, asks or reports through popups,
 * and shares isSending with Draw.
 */
namespace Zephra;

/// <summary>Mails the level files of a data set.</summary>
public static class MailInspector
{
    static bool isSending;

    public static void Open()
    {
        CheatPadManager.CloseCheatPad();
        InspectorPanel.Open(Draw);
    }

    static void Draw(InspectorLayout layout)
    {
        layout.Label("Email", 20);
        string[] sets = [.. DataSetManager.Sets.Select(set => set.postfix)];
        int at = Array.IndexOf(sets, Root.postfix), now = layout.Popup("Data set", at, sets);
        // If the current postfix isn't in the list, at is -1, and the set changes only once the
        // popup returns another index.
        if (now != at)
        {
            DataSetManager.ManualPostfix = sets[now];
            LevelDataSetManager.SetPostfix(DataSetManager.GetPostfix(), reload: true);
        }
        layout.Label($"To: {MailSettings.Current.Receiver}");
        // While a mail is under way the button stays visible, but a tap does nothing.
        if (layout.Button(isSending ? "..." : "Send the set's level files") && !isSending) Send(Root.postfix).Forget();
    }

    static async Task Send(string author)
    {
        if (author == DataSetHandler.MasterName && !await Ask($"Postfix가 {author}입니다. 진행하겠습니까?", "YES", "NO")) return;
        if (LevelMail.FilesIn(BinaryHelper.GetRoot(), author).Length == 0)
        {
            await Ask("Directory is empty", "OK");
            return;
        }
        isSending = true;
        // Current builds new settings at each call, so one copy serves for both the receiver and
        // the account.
        var settings = MailSettings.Current;
        string? error = await LevelMail.Write(settings.Receiver, BinaryHelper.GetRoot(), author).Send(settings);
        isSending = false;
        await (error == null ? Ask("Email sent successfully", "GOOD") : Ask($"Error:{error}", "OK"));
    }

    static Task<bool> Ask(string message, string positive, string? negative = null) =>
        MobileConfirmPopup.ShowAlert("Email Result", message, positive, negative);
}
