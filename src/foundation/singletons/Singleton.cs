namespace Zephra;

/// <summary>The base of classes with a single instance, which is created when it's first used.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    public static T Instance => field ??= new();
}
