namespace Zephra;

/// How long a sale still lasts, second by second while it can be seen.
public sealed class SaleCountdown(Label text, Func<TimeSpan> remaining) : Component
{
    protected override void OnEnabled() => Run(Count());

    IEnumerator<Wait> Count()
    {
        while (true)
        {
            if (remaining() is var left && left > TimeSpan.Zero) text.Text = Timer.Format(left);
            else text.Say("Finished!");
            yield return Wait.Seconds(1);
        }
    }
}
