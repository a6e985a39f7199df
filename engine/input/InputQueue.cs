namespace Zephra.Engine;

/// <summary>
/// Handles the events of mouse and keyboard at the beginning of a frame, in the order in which they came: in a long frame, a player may
/// have clicked on a field and typed there.
/// </summary>
static class InputQueue
{
    static readonly Queue<Action> events = new();

    /// <summary>
    /// Adds an event. `handle` is called when its turn comes. It doesn't capture the event, so that a moving mouse allocates nothing.
    /// </summary>
    public static void Add(Action handle) => events.Enqueue(handle);

    public static void Dispatch()
    {
        Keyboard.BeginFrame();
        Pointer.BeginFrame();
        while (events.TryDequeue(out var handle))
        {
            App.NoteInput();
            handle();
        }
        Pointer.Look();
    }

    public static void Reset()
    {
        events.Clear();
        Pointer.Reset();
        Keyboard.Reset();
    }
}
