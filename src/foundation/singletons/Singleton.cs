namespace Zephra;

/// <summary>A plain object that exists once, from its first use on.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    public static T Instance => field ??= new();
}
