namespace Zephra;

/// A plain object that exists once, from its first use on.
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    public static T Instance => field ??= new();
}
