namespace QarthModule.Brisel;

/// <summary>
/// Marks a class that supplies an interface. If several classes supply the same one, the order decides which comes first.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SendInterfaceAttribute(Type desiredType, int order) : Attribute
{
    public Type desiredType { get; } = desiredType;
    public int order { get; } = order;
}
