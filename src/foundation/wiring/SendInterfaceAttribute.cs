namespace QarthModule.Brisel;

/// <summary>The class supplies an interface. Where several do, the order tells which comes first.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SendInterfaceAttribute(Type desiredType, int order) : Attribute
{
    public Type desiredType { get; } = desiredType;
    public int order { get; } = order;
}
