namespace Zephra;

/// <summary>Gives its pooled object back some seconds after it has been switched on.</summary>
public sealed class ObjectRemoveTimer(float removeTime = 2) : Component
{
    protected override void OnEnabled() => Run(Remove());

    IEnumerator<Wait> Remove()
    {
        yield return Wait.Seconds(removeTime);
        Pool.Abandon(Owner);
    }
}
