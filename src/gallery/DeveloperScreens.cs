/*
 * Builds gallery entries for the cheat pad, the solver, the inspector, the console and the level
 * reset buttons. Pad is the base of them all: it builds the lobby, registers buttons and the
 * Controls tab, opens the pad, picks a tab and then runs the caller's steps. Inspector, Solver and
 * Console call Pad with steps of their own and end with the caller's. The steps look up objects by
 * name, so a renamed tab, button or field makes a screen fail.
 */
using System.Numerics;

namespace Zephra;

/// <summary>Gallery screens of the developers' tools.</summary>
static class DeveloperScreens
{
    static readonly (CustomLogType Type, string Title)[] lines =
    [
        (CustomLogType.Log, "wallet.Gain : coin  count:10"), (CustomLogType.Warning, "Error loading wallet_inventory"),
        (CustomLogType.Log, "---- Golden Cup Init"), (CustomLogType.Error, "Can't Save non initialized Wallet"),
        (CustomLogType.Assert, "Inventory Item Not Found : hammer2"), (CustomLogType.Log, "M|8120|wallet.Gain : newstarterkit"),
        (CustomLogType.Log, "---- Resource Loading Complete"),
        (CustomLogType.Exception, "InvalidOperationException: <b>wallet</b> is empty"),
    ];

    public static readonly GalleryScreen[] All =
    [
        Pad("cheatpad", "Cheat"),
        Pad("cheatpad-player", "Player"),
        Pad("cheatpad-lobby", "Lobby"),
        Pad("cheatpad-controls", "Controls"),
        Pad("cheatpad-reminders", "Reminders"),
        Pad("playrecord", "PlayRecord", stage => stage.Tap("Start")),
        Solver("solver", stage =>
        {
            // Waits for the solver to finish, and then for any change of page, so that the picture
            // doesn't show a transition.
            stage.Until(() => !SolverManager.IsActive, 200);
            stage.Until(() => !PageManager.IsChanging);
        }),
        Solver("solver-running", stage => stage.Until(() => SolverManager.Results.Count == 1, 200)),
        Inspector("inspector", "Inspect the scene", stage =>
        {
            // Alt stays down while the pointer moves and two frames pass, so the inspector sees
            // both at once. The centre of the button is in world coordinates and has to be
            // converted to those of the window.
            Keyboard.Down(Key.Alt);
            Pointer.Move(Vector2.Transform(World.Find("btnPlay")!.WorldCenter, View.ToWindow));
            stage.Frames(2);
            Keyboard.Up(Key.Alt);
        }),
        Inspector("inspector-kept", "Inspect what is kept"),
        Inspector("inspector-mail", "Mail the levels", stage =>
        {
            stage.Tap(World.Find<InspectorPanel>()!.Owner.Find("column")!.Find("button")!);
            stage.Frames(2);
        }),
        Inspector("inspector-input", "Keys and mouse"),
        Console("console", stage => stage.Tap(World.Find("log")!.Find("rows")!.Children[3])),
        Console("console-search", stage =>
        {
            // The logged titles contain "wallet" and "Wallet" but never "WALLET", so the screen
            // shows how the search treats case.
            World.Find("search")!.Get<InputField>()!.Value = "WALLET";
            stage.Tap("Info");
        }),
        Console("console-options", stage => stage.Tap("ic_gear")),
    ];

    /// <summary>
    /// This field is initialized after the list of screens, which does no harm: the list only
    /// stores functions, and they read the field when a screen is built.
    /// </summary>
    static readonly (string Caller, string[] Labels)[] offers =
    [
        ("LevelRoot", ["Reset Default\nPack's All Levels", "Reset Current Event\nPack's All Levels", "Reset Last Played Level"]),
    ];

    /// <summary>Opens a tab of the cheat pad over the lobby.</summary>
    static GalleryScreen Pad(string name, string tab, Action<Stage>? show = null) => new(name, stage =>
    {
        Gallery.Find("lobby")!.Build(stage);
        Profile.SetUserLv(Profile.DeveloperBit);
        // The buttons are registered before the pad opens, with actions that do nothing, so a tap
        // on one can't reset any levels.
        foreach (var (caller, labels) in offers)
            CheatPadManager.AddCheatButtons(caller, [.. labels.Select(label => (label, (Action)(() => { })))]);
        CheatPadManager.AddCheatPadView("Controls", Controls, "gallery");
        CheatPadManager.OpenCheatPad();
        stage.Frames();
        // Switching on the toggle selects the tab. It is looked up after the stage has run,
        // because the pad has to be built by then.
        World.Find<CheatPadObject>()!.Owner.Find("tabs")!.Find(tab)!.Get<Toggle>()!.Value = true;
        show?.Invoke(stage);
        stage.Frames(2);
    });

    static GalleryScreen Inspector(string name, string button, Action<Stage>? show = null) => Pad(name, "Cheat", stage =>
    {
        stage.Frames();
        var found = World.Find(button)!;
        // The button may lie outside the visible part of the list. It is scrolled into view at
        // once, without an animation, so that the tap below hits it.
        found.GetUpwards<ScrollView>()!.Reveal(found, atOnce: true);
        stage.Tap(found);
        stage.Seconds(0.5);
        show?.Invoke(stage);
    });

    /// <summary>Starts the solver on three levels. It really plays them.</summary>
    static GalleryScreen Solver(string name, Action<Stage> show) => Pad(name, "Solver", stage =>
    {
        // The solver plays on a real play page, so one is put into the scene before the start.
        new SceneObject("play") { new PageParent(), new PlayPage().Owner }.SetParent(null);
        World.Find("Label")!.Get<InputField>()!.Value = "smoke";
        World.Find("Levels")!.Get<InputField>()!.Value = "1-3";
        stage.Frames();
        stage.Tap("Solve");
        show(stage);
    });

    static GalleryScreen Console(string name, Action<Stage> show) => Pad(name, "Log", stage =>
    {
        ConsoleLogger.ClearAll();
        for (int i = 0; i < 250; i++)
        {
            stage.Frames();
            // Takes the titles from the last to the first, over and over. With 8 titles, i = 0
            // gives ^1, the exception, i = 7 gives ^8, the first title, and i = 8 gives the
            // exception again. The 250 entries are 31 full rounds and two more.
            var (type, title) = lines[^(i % lines.Length + 1)];
            ConsoleLogger.Add(new(type, title, "WalletInstance.Save ()\nWallet.Save ()\nResultPopup.GetVideoReward ()"));
        }
        stage.Tap("All");
        show(stage);
    });

    /// <summary>Builds a tab of the cheat pad with each control, enabled and disabled.</summary>
    static SceneObject Controls()
    {
        var view = new SceneObject("Controls");
        for (int i = 0; i < 2; i++)
        {
            // The second set of controls lies 420 lower than the first.
            float y = 420 * i;
            view.PadHead(i == 0 ? "As it is" : "Switched off", 32, y + 108);
            string[] kinds = ["Label", "Button", "Toggle", "Text", "Whole number", "Number"];
            float[] places = [168, 228, 290, 348, 410, 466];
            // The labels and their heights are matched by position, so both arrays need the same
            // length.
            for (int kind = 0; kind < kinds.Length; kind++)
                view.PadText(kinds[kind], 32, y + places[kind] - 15, 150, 30, color: PadLook.Quiet);
            view.PadText("says what stands beside it", 190, y + 153, 400, 30);
            view.PadButton("Solve", 190, y + 200, 240, 56, () => { }, 20);
            view.PadToggle("On", 190, y + 276).Value = true;
            view.PadToggle("Off", 330, y + 276);
            view.PadField("text", 190, y + 324, 500, height: 48).Value = "1-3,7";
            view.PadSlider("whole", 190, y + 404, 1, 50, "'x'0").Value = 20;
            view.PadSlider("number", 190, y + 460, 0.5f, 4).Value = 1.5f;
            // Only the second round switches controls off. Heights are negative downwards: the
            // first set is placed down to 460 and the second begins at 620, so the limit of -500
            // parts them. Moving either set means checking this limit.
            if (i == 0) continue;
            foreach (var element in view.All<CheatPadElement>())
                if (element.Owner.Offset.Y < -500) element.Interactable = false;
        }
        return view;
    }
}
