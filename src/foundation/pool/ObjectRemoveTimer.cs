namespace Zephra;

/// <summary>Returns its object to the pool some seconds after the object was switched on.</summary>
public sealed class ObjectRemoveTimer(float removeTime = 2) : Component
{
    protected override void OnEnabled() => Run(Remove());

    IEnumerator<Wait> Remove()
    {
        yield return Wait.Seconds(removeTime);
        Pool.Abandon(Owner);
    }
}
