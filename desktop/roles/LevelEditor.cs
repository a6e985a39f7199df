using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>The level editor, in which levels are made and tried out.</summary>
sealed class LevelEditor : Role
{
    public override float Shape => EditorScreen.Width / EditorScreen.Height;

    /// <summary>
    /// Uses a data folder of its own: the user's progress as a player stays as it is, and the game can run beside the editor.
    /// </summary>
    public override string? Prepare()
    {
        if (!EditPage.CanOpen) return $"There are no levels to edit in {BinaryHelper.GetRoot()}.";
        Folders.Data = Path.Combine(Folders.Data, "editor");
        return null;
    }

    public override void Begin(Window window)
    {
        Startup.StartEditor();
        window.Show();
    }
}
