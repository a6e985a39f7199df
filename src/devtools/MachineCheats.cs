/*
 * Add hands the pad labelled actions under the name "Machine", and those with a result to tell
 * pass it to ShowOutcome, which closes the pad before it opens a message box.
 */
namespace Zephra;

/// <summary>For developers: records the object pool, reloads pictures, and tries out vibration and system dialogs.</summary>
static class MachineCheats
{
    public static void Add() => CheatPadManager.AddCheatButtons("Machine",
        ("Record the pool", Pool.Instance.ApplyRecordMode), ("Record it in short", RecordInShort), ("Write the record", WriteRecord),
        ("See new pictures", SeeNewPictures),
        ("Vibrate", Vibrate), ("Show a system dialog", Ask));

    static void RecordInShort()
    {
        // Set before the call, so that it's in place when ApplyRecordMode runs.
        Configuration.Set("KzPoolRecordSimpleMode", true);
        Pool.Instance.ApplyRecordMode();
    }

    static void WriteRecord()
    {
        // Without a recorder nothing is written, and the message says so instead of naming the
        // folder.
        Pool.GetRecorder()?.WriteProfile();
        ShowOutcome(Pool.GetRecorder() == null ? "Nobody records the pool." : $"It's in {Folders.Data}");
    }

    /// <summary>Reads all sprites again, so that artists see their changes without a restart.</summary>
    static void SeeNewPictures()
    {
        Sprites.Remove(Sprites.Table);
        Sprites.Add(Sprites.Table);
        Travel.StartAnew();
    }

    static void Vibrate()
    {
        // Only a failure brings up a message; success shows none.
        if (!KzSoundHelper.Vibrate(500)) ShowOutcome("There's no gamepad or mouse that can.");
    }

    static void Ask() =>
        ShowOutcome(NativeInterface.SystemAlert(PlatformContext.appDisplayName, "Does the desktop show this?", "Yes", "No")
            ? "The answer was yes." : "There was no yes.");

    internal static void ShowOutcome(string outcome)
    {
        CheatPadManager.CloseCheatPad();
        MessageBoxAnim.Show(Phrase.Foreign(outcome));
    }
}
