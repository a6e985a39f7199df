namespace Zephra;

/// <summary>
/// Shows what a revival brings: free rows, and further help if the player has already paid or watched videos to go on in this level.
/// </summary>
sealed class RevivalReward : Component
{
    /// <summary>The texts for the first, the second and all later revivals in a level.</summary>
    static readonly string[] explanations =
        ["Get 3 rows of space and play on", "3 rows of space and a thunderbolt", "3 rows of space, a thunderbolt and power balls"];

    readonly SceneObject thunder, powerBalls;
    readonly Label explanation;

    /// <summary>Puts the picture on a popup's body at this position, with a text below it.</summary>
    public RevivalReward(SceneObject body, float x, float y)
    {
        var picture = body.Put(new("lines") { new NewLines { TakesPointer = false }, this }, x, y, 380, 216);
        picture.Picture("img_up", 34, 94, 64, 76);
        picture.Picture("img_up", 282, 94, 64, 76);
        var count = picture.Text("", 110, 94, 160, 88, 56, Tone.Gold);
        count.Text = "+3";
        count.Color = Tone.Gold.Base;
        thunder = picture.Picture("icon_thunder", -36, 150, 84, 84).Owner;
        powerBalls = picture.Picture("btn_power_full", 332, 150, 84, 84).Owner;
        explanation = picture.Text("", -34, 224, 448, 40, 22);
        explanation.Color = Tone.SecondText;
    }

    public void Show(int revivalCount)
    {
        Owner.Active = true;
        thunder.Active = revivalCount > 1;
        powerBalls.Active = revivalCount > 2;
        explanation.Say(explanations[Math.Min(revivalCount, explanations.Length) - 1]);
    }
}
