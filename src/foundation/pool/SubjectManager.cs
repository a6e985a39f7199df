namespace Zephra;

/// <summary>Marks an interface as an event. Classes that implement it can listen to the event.</summary>
public interface ISubjectEvent;

/// <summary>Knows the listeners of each event. The owner of this manager calls them.</summary>
public sealed class SubjectManager
{
    readonly Dictionary<Type, object> subjects = [];

    /// <summary>Subscribes an object to all events whose interfaces its class implements.</summary>
    public void SubscribeSubjects(ISubjectEvent eventHandler)
    {
        var subscribe = GetType().GetMethod(nameof(SubscribeSubjectSpecific))!;
        foreach (var subject in eventHandler.GetType().GetInterfaces())
            if (subject != typeof(ISubjectEvent) && subject.IsAssignableTo(typeof(ISubjectEvent)))
                subscribe.MakeGenericMethod(subject).Invoke(this, [eventHandler]);
    }

    public void SubscribeSubjectSpecific<T>(T eventHandler) where T : ISubjectEvent => GetSubject<T>().Add(eventHandler);
    public void UnsubscribeSubjectSpecific<T>(T eventHandler) where T : ISubjectEvent => GetSubject<T>().Remove(eventHandler);

    public HashSet<T> GetSubject<T>() where T : ISubjectEvent
    {
        if (subjects.TryGetValue(typeof(T), out var found)) return (HashSet<T>)found;
        HashSet<T> handlers = [];
        subjects.Add(typeof(T), handlers);
        return handlers;
    }
}
