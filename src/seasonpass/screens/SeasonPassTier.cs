namespace Zephra;

/// <summary>Shows the number of a step.</summary>
public sealed class SeasonPassTier(Label tierText) : Component
{
    public void Init(int tier) => tierText.Text = $"{tier}";
}
