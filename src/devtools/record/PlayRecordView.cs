/*
 * Builds the cheat pad's controls for recording and keeps them in step with PlayRecordManager,
 * which holds the actual state. UpdateUI reads that state whenever the view is enabled or a button
 * is tapped.
 */
namespace Zephra;

/// <summary>Starts and stops recording the levels that the developer plays.</summary>
public sealed class PlayRecordView : Component
{
    readonly InputField sheetName;
    readonly Button start, stop;
    readonly SceneObject recording = new("recording");

    PlayRecordView(SceneObject view)
    {
        view.PadText("Sheet", 32, 116, 150, 52, color: PadLook.Quiet);
        sheetName = view.PadField("sheet", 190, 116, 500);
        start = view.PadButton("Start", 30, 190, 326, 60, () => PlayRecordManager.StartRecord(sheetName.Value), 20);
        stop = view.PadButton("Stop", 364, 190, 326, 60, PlayRecordManager.StopRecord, 20);
        // StartRecord ignores a blank name, so the look follows IsActive and not the tap itself.
        start.Tapped += _ => UpdateUI();
        stop.Tapped += _ => UpdateUI();
        view.Put(recording, 30, 268, 300, 30);
        recording.Plate("light", 0, 7, 14, 14, new(0xFFFF5A4D), new(0xFFFF5A4D), 7);
        recording.PadText("Recording", 24, 0, 200, 30);
        // Added last, as OnEnabled needs the field and the buttons.
        view.Add(this);
    }

    public static SceneObject Build() => new PlayRecordView(new("PlayRecord")).Owner;

    protected override void OnEnabled()
    {
        // Only an empty field gets the dated name, so a typed one survives reopening.
        if (sheetName.Value == "") sheetName.Value = $"Zephra:{Clock.Now:yyyy-MM-dd}";
        UpdateUI();
    }

    void UpdateUI()
    {
        bool isActive = PlayRecordManager.IsActive;
        // The name is locked during a recording because the logger took it at the start.
        sheetName.Get<CheatPadElement>()!.Interactable = start.Get<CheatPadElement>()!.Interactable = !isActive;
        stop.Get<CheatPadElement>()!.Interactable = recording.Active = isActive;
        if (isActive) stop.Paint(PadLook.Stop, PadLook.StopEdge);
        else stop.Paint(PadLook.Face, PadLook.Edge);
    }
}
