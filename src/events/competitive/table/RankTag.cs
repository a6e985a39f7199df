namespace Zephra;

/// <summary>Shows the player's place on the corner of a league's icon.</summary>
static class RankTag
{
    public static Label Add(SceneObject icon) => icon.Panel("ui_tag_rank", 74, 12, 50, 32).Text("", 4, 0, 42, 29, 18, Tone.Azure);

    /// <summary>Hides the tag if the place is 0.</summary>
    public static void Show(Label tag, int rank)
    {
        tag.Owner.Parent!.Active = rank > 0;
        tag.Text = $"{rank}";
    }
}
