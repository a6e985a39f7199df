namespace Zephra;

/// <summary>A power token, which fills a part of the power-ball gauge.</summary>
public sealed class BoosterBlock : TokenBlock
{
    protected override void Cross(Ball ball)
    {
        KzSoundHelper.Play("powerget");
        Game.boosterHandler.UpdateGauge();
        Vanish();
        Game.ShowEffect("BoosterItemGet", Position);
    }
}
