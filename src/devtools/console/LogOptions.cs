/*
 * Changes the settings of ConsoleLogger, which holds them itself; Open copies them into the
 * controls. Changes to the limits or the entries go through Do, which also makes the log's list
 * query again, while starting and stopping only updates the status.
 */
namespace Zephra;

/// <summary>The settings of the log recorder: whether it records, and how many entries it keeps.</summary>
sealed class LogOptions : LogPanel
{
    readonly Toggle onOffToggle;
    readonly Label onOffText, logCountText;
    readonly Slider maxLogCountSlider, maxErrorLogCountSlider;
    readonly Action changed;

    public LogOptions(SceneObject view, Action changed) : base(view, "options")
    {
        this.changed = changed;
        Owner.Add(new Plate(Dark, PadLook.Bright, 14));
        onOffToggle = Owner.PadToggle("", 22, 26, changed: SetRunning);
        onOffText = Owner.PadText("", 62, 22, 540, 36, 20);
        logCountText = Owner.PadText("", 22, 72, 616, 36, 20);
        Owner.PadText("Entries", 22, 120, 120, 40, color: PadLook.Quiet);
        maxLogCountSlider = Owner.PadSlider("entries", 142, 134, 0, 10_000, "0");
        // Deletes entries at once until the count fits; 0 empties the log.
        maxLogCountSlider.Changed += count => Do(() => ConsoleLogger.SetMaxCount((int)count));
        Owner.PadText("Errors", 22, 170, 120, 40, color: PadLook.Quiet);
        maxErrorLogCountSlider = Owner.PadSlider("errors", 142, 184, 0, 5000, "0");
        // This only stores the limit, which counts the next time an entry has to be evicted.
        maxErrorLogCountSlider.Changed += count => Do(() => ConsoleLogger.SetMaxErrorCount((int)count));
        Owner.PadButton("Clear all but errors", 22, 240, 300, 52, () => Do(ConsoleLogger.ClearExceptError), 20);
        Owner.PadButton("Clear all", 338, 240, 300, 52, () => Do(ConsoleLogger.ClearAll), 20);
        Owner.PadToggle("Tell where warnings come from", 22, 320, width: 600, changed: isOn =>
            Debugger.SetStackTraceLogType(LogLevel.Warning, isOn ? StackTraceLogType.ScriptOnly : StackTraceLogType.None));
        // Nothing to restore: unlike the details, this panel doesn't shorten the list.
        AddCloseButton(() => { });
    }

    public void Open()
    {
        onOffToggle.Value = ConsoleLogger.IsRunning;
        maxLogCountSlider.Value = ConsoleLogger.MaxSaveCount;
        maxErrorLogCountSlider.Value = ConsoleLogger.MaxSaveCountForErrorLog;
        UpdateStatus();
        Owner.Active = true;
    }

    void SetRunning(bool isOn)
    {
        // Activate returns if the recorder already runs, so repeating a state doesn't record
        // entries twice.
        if (isOn) ConsoleLogger.Activate();
        else ConsoleLogger.Stop();
        UpdateStatus();
    }

    /// <summary>
    /// The list shows a copy of the entries, so it must query again after the change, or deleted
    /// ones would stay visible.
    /// </summary>
    void Do(Action change)
    {
        change();
        changed();
        UpdateStatus();
    }

    /// <summary>
    /// The state is taken from the toggle, so Open sets the toggle first.
    /// </summary>
    void UpdateStatus()
    {
        (onOffText.Text, onOffText.Color) = onOffToggle.Value ? ("로그 수집 중...", Tone.Azure.Light) : ("로그 수집 중단됨", Tone.Vermilion.Light);
        logCountText.Text = $"현재 저장된 로그: {ConsoleLogger.CurrentLogCount}개 (에러 로그 {ConsoleLogger.CurrentErrorLogCount}개)";
    }
}
