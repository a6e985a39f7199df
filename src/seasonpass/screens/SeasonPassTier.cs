namespace Zephra;

/// <summary>Shows a step's number.</summary>
public sealed class SeasonPassTier(Label tierText) : Component
{
    public void Init(int tier) => tierText.Text = $"{tier}";
}
