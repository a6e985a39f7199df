/*
 * Builds gallery entries for the level editor. Each one widens the view, puts an edit page into a
 * new scene, changes to it at once and enters 70 in the number field. Only then do the steps of
 * the single screen run, so they change a board that is already loaded.
 */
namespace Zephra;

/// <summary>Gallery screens of the level editor, in a window wider than the game's.</summary>
static class EditorScreens
{
    public static readonly GalleryScreen[] All =
    [
        Editor("editor"),
        Editor("editorerror", stage =>
        {
            var board = World.Find<EditPage>()!.Board;
            board.ShowRows(12);
            board.SetLife(4, 16, 500);
            board.ChangeType(4, 6, TileType.NORMAL); // removes the key
            board[4, 13].SetType(TileType.FIXED, 20);
            World.Find<EditPage>()!.Refresh();
            stage.Tap("btnSave");
        }),
        Editor("editor-leave", stage =>
        {
            // The board must differ from the loaded level before Escape is pressed, so that there
            // is a change to ask about.
            World.Find<EditPage>()!.Board.Paint(4, 3, TileType.NORMAL);
            World.Find<EditPage>()!.Refresh();
            stage.Seconds(1); // the editor ignores Escape at first
            stage.Press(Key.Escape);
        }),
    ];

    static GalleryScreen Editor(string name, Action<Stage>? show = null) => new(name, stage =>
    {
        View.Resize(1600, 1000);
        new SceneObject("scene") { new PageParent(), new PopupParent(), new EditPage().Owner }.SetParent(null);
        PageManager.ChangeImmediate(nameof(EditPage));
        stage.Frames(2);
        // Typed text goes to the field in focus, so this must come before the typing.
        Focus.Current = World.Find("number")!.Get<InputField>();
        stage.Type("70");
        stage.Press(Key.Enter);
        stage.Frames(2);
        show?.Invoke(stage);
        stage.Seconds(1);
    });
}
