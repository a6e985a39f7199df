namespace Zephra;

/// <summary>A plain object of which there's one, made at its first use.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    public static T Instance => field ??= new();
}
