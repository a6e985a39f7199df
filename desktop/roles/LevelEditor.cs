using Zephra.Engine;

namespace Zephra.Desktop;

/// <summary>For making levels, and for playing them there.</summary>
sealed class LevelEditor : Role
{
    public override float Shape => EditorScreen.Width / EditorScreen.Height;

    /// <summary>The maker's own progress stays as it is, and his game may run beside it.</summary>
    public override string? Prepare()
    {
        if (!EditPage.CanOpen) return $"there are no levels to edit in {BinaryHelper.GetRoot()}";
        Folders.Data = Path.Combine(Folders.Data, "editor");
        return null;
    }

    public override void Begin(Window window)
    {
        Startup.StartEditor();
        window.Show();
    }
}
