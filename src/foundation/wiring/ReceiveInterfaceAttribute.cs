namespace QarthModule.Brisel;

/// <summary>The phase of the start in which a receiver gets its interfaces.</summary>
public enum ReceiveInterfaceLoadType
{
    InitializeOnLoad = -1, AfterSceneLoad, BeforeSceneLoad, AfterAssembliesLoaded, BeforeSplashScreen, SubsystemRegistration,
}

/// <summary>How a property chooses if no class supplies its interface, or if several do.</summary>
public enum ReceiveInterfaceAssignType { DefaultOrOne, MustExist, UseHighestOrder }

public abstract class AbstractReceiveInterfaceAttribute(ReceiveInterfaceLoadType[] loadTypes) : Attribute
{
    public IReadOnlyList<ReceiveInterfaceLoadType> loadTypes { get; } = loadTypes;
}

/// <summary>Marks a property that receives an instance of a class with a <see cref="SendInterfaceAttribute"/>.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class ReceiveInterfaceAttribute(ReceiveInterfaceAssignType assignType, params ReceiveInterfaceLoadType[] loadTypes)
    : AbstractReceiveInterfaceAttribute(loadTypes)
{
    public ReceiveInterfaceAssignType AssignType { get; } = assignType;
}

/// <summary>Marks a method that is called once with each instance that is supplied.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ReceiveInterfaceMethodAttribute(params ReceiveInterfaceLoadType[] loadTypes)
    : AbstractReceiveInterfaceAttribute(loadTypes);
