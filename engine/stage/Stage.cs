using System.Diagnostics;
using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>The real world without a window: time passes when it's told to, taps come from code, the screen can be looked at.</summary>
public sealed class Stage
{
    /// <summary>Real milliseconds that a frame leaves to those who speak unasked.</summary>
    const int Moment = 4;

    /// <summary>Real seconds that a condition may take at least.</summary>
    const double ForOtherThreads = 60;

    static readonly DateTime firstDay = new DateTime(2026, 5, 4, 12, 0, 0, DateTimeKind.Local).ToUniversalTime();

    /// <summary>An empty world at noon of an ordinary day, wherever it is.</summary>
    public Stage(int width = 1080, int height = 1920)
    {
        Clock.SetManual(firstDay);
        World.Reset();
        View.Resize(width, height);
    }

    /// <summary>How long a frame takes, for a player with another screen.</summary>
    public double FrameSeconds { get; set; } = 1 / 60.0;

    /// <summary>
    /// Whether something outside is at work that this clock doesn't drive, such as a server. Time then passes no faster here than there, or
    /// a disk that is busy for some seconds would make all answers late.
    /// </summary>
    public static Func<bool> IsOthersTurn { get; set; } = static () => false;

    /// <summary>Something outside may speak unasked, as on a chat's line: each frame leaves it a moment.</summary>
    public static bool HasOpenLines { get; set; }

    public void Frames(int count = 1)
    {
        for (int i = 0; i < count; i++)
        {
            Loop.Frame(FrameSeconds);
            if (IsOthersTurn()) SpinWait.SpinUntil(static () => !IsOthersTurn(), TimeSpan.FromSeconds(FrameSeconds));
            else if (HasOpenLines) Thread.Sleep(Moment);
        }
    }

    public void Seconds(double seconds) => Frames((int)Math.Round(seconds / FrameSeconds));

    /// <summary>Runs frames until something is so; fails after a while of game time.</summary>
    public void Until(Func<bool> condition, double atMost = 30)
    {
        long start = Stopwatch.GetTimestamp();
        for (double waited = 0; !condition(); waited += FrameSeconds)
        {
            if (waited > atMost)
            {
                // Frames here take no time, but work on other threads does.
                if (Stopwatch.GetElapsedTime(start).TotalSeconds > ForOtherThreads)
                    throw new TimeoutException($"Waited {atMost} s in vain");
                Thread.Sleep(1);
            }
            Frames();
        }
    }

    /// <summary>Runs frames until a task has ended, and hands its errors on.</summary>
    public void Until(Task task, double atMost = 30)
    {
        Until(() => task.IsCompleted, atMost);
        task.GetAwaiter().GetResult();
    }

    public T Until<T>(Task<T> task, double atMost = 30)
    {
        Until((Task)task, atMost);
        return task.Result;
    }

    /// <summary>Taps the middle of the object of that name; of several, the latest that a player can tap. Fails where he can't.</summary>
    public void Tap(string name) => Tap(Find(name));

    /// <summary>The object of that name which a tap would reach.</summary>
    public static SceneObject Find(string name)
    {
        SceneObject[] named = [.. World.All<Component>().Select(component => component.Owner).Where(owner => owner.Name == name)];
        return named.LastOrDefault(owner => Pointer.ObjectAt(owner.WorldCenter)?.IsPartOf(owner) == true)
            ?? named.LastOrDefault() ?? World.Find(name) ?? throw new ArgumentException($"There is no \"{name}\"");
    }

    public void Tap(SceneObject target)
    {
        var hit = Pointer.ObjectAt(target.WorldCenter);
        if (hit?.IsPartOf(target) != true)
            throw new InvalidOperationException($"\"{target.Path}\" can't be tapped: \"{hit?.Path ?? "nothing"}\" is there");
        if (target.Control is Button { Interactable: true } button) Until(() => button.IsNoticed);
        Tap(target.WorldCenter);
    }

    /// <summary>At a place in the world.</summary>
    public void Tap(Vector2 place)
    {
        var pixel = Vector2.Transform(place, View.ToWindow);
        Pointer.Press(pixel);
        Frames();
        Pointer.Release(pixel);
        Frames();
    }

    /// <summary>From place to place in the world, as a hand would: a step a frame.</summary>
    public void Drag(Vector2 from, Vector2 to, double seconds = 0.2, bool release = true)
    {
        int frames = Math.Max(2, (int)(seconds / FrameSeconds));
        Pointer.Press(Vector2.Transform(from, View.ToWindow));
        for (int i = 1; i <= frames; i++)
        {
            Pointer.Move(Vector2.Transform(Vector2.Lerp(from, to, (float)i / frames), View.ToWindow));
            Frames();
        }
        if (!release) return;
        Pointer.Release(Vector2.Transform(to, View.ToWindow));
        Frames();
    }

    public void Press(Key key)
    {
        Keyboard.Down(key);
        Keyboard.Up(key);
        Frames();
    }

    public void Type(string text)
    {
        Keyboard.Type(text);
        Frames();
    }

    /// <summary>What the player would see now.</summary>
    public SKImage Picture()
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)View.Window.X, (int)View.Window.Y));
        Renderer.Draw(surface.Canvas);
        return surface.Snapshot();
    }

    public void Save(string file)
    {
        using var picture = Picture();
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        using var target = File.Create(file);
        png.SaveTo(target);
    }
}
