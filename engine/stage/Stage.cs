using System.Diagnostics;
using System.Numerics;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>
/// Runs the real game without a window, for tests and pictures. Time passes only when code runs frames. Taps come from code, too, and the
/// screen can be saved as a picture.
/// </summary>
public sealed class Stage
{
    /// <summary>The real time that each frame waits for messages through open connections.</summary>
    const int MessageWaitMilliseconds = 4;

    /// <summary>
    /// The shortest real time after which <see cref="Until(Func{bool}, double)"/> gives up: work on other threads needs it.
    /// </summary>
    const double MinRealSeconds = 60;

    static readonly string? homeZone = Environment.GetEnvironmentVariable("TZ");

    /// <summary>Starts with an empty world at noon of an ordinary day, in any time zone.</summary>
    public Stage(int width = 1080, int height = 1920)
    {
        Clock.SetManual(new DateTime(2026, 5, 4, 12, 0, 0, DateTimeKind.Local).ToUniversalTime());
        World.Reset();
        View.Resize(width, height);
    }

    /// <summary>Sets the time zone, such as "Pacific/Auckland"; null sets the computer's own. Does nothing on Windows.</summary>
    public static void TravelTo(string? zone)
    {
        Environment.SetEnvironmentVariable("TZ", zone ?? homeZone);
        TimeZoneInfo.ClearCachedData();
    }

    /// <summary>The length of a frame in seconds. Tests change it to try other refresh rates.</summary>
    public double FrameSeconds { get; set; } = 1 / 60.0;

    /// <summary>
    /// Whether the game waits for work on other threads or in the services, which needs real time. While it waits, each frame lasts until
    /// this work is done, but at most as long as a real frame. Otherwise, the game's time limits would be over before the answers come.
    /// </summary>
    public static Func<bool> IsOthersTurn { get; set; } = () => false;

    /// <summary>Whether messages can come at any time, as through a chat's connection. Each frame then waits a moment for them.</summary>
    public static bool HasOpenLines { get; set; }

    public void Frames(int count = 1)
    {
        for (int i = 0; i < count; i++)
        {
            Loop.Frame(FrameSeconds);
            if (IsOthersTurn()) SpinWait.SpinUntil(() => !IsOthersTurn(), TimeSpan.FromSeconds(FrameSeconds));
            else if (HasOpenLines) Thread.Sleep(MessageWaitMilliseconds);
        }
    }

    public void Seconds(double seconds) => Frames((int)Math.Round(seconds / FrameSeconds));

    /// <summary>
    /// Runs frames until a condition holds. Throws an exception when both time limits are over: the given number of seconds of game time,
    /// and a minute of real time, which work on other threads may need.
    /// </summary>
    public void Until(Func<bool> condition, double atMost = 30)
    {
        long start = Stopwatch.GetTimestamp();
        for (double waited = 0; !condition(); waited += FrameSeconds)
        {
            if (waited > atMost)
            {
                // Frames don't wait for real time here, but work on other threads needs it.
                if (Stopwatch.GetElapsedTime(start).TotalSeconds > MinRealSeconds)
                    throw new TimeoutException($"Waited {atMost} s in vain");
                Thread.Sleep(1);
            }
            Frames();
        }
    }

    /// <summary>Runs frames until a task has ended, and throws its exception, if any.</summary>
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

    /// <summary>
    /// Taps the centre of the object with this name. If several objects have it, taps the last one that a player could tap. Throws if
    /// there's none.
    /// </summary>
    public void Tap(string name) => Tap(Find(name));

    /// <summary>
    /// Returns the object with this name that a tap would reach. If a tap reaches none, returns any object with this name.
    /// </summary>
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
        if (target.Control is Button { Interactable: true } button) Until(() => button.IsAwake);
        Tap(target.WorldCenter);
    }

    /// <summary>Taps a position in the world.</summary>
    public void Tap(Vector2 place)
    {
        var pixel = Vector2.Transform(place, View.ToWindow);
        Pointer.Press(pixel);
        Frames();
        Pointer.Release(pixel);
        Frames();
    }

    /// <summary>Drags from one position in the world to another, a step per frame, as a hand would.</summary>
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

    /// <summary>Returns a picture of the screen as the player would see it now.</summary>
    public SKImage Picture()
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)View.Window.X, (int)View.Window.Y));
        Renderer.Draw(surface.Canvas);
        using var pixels = surface.PeekPixels();
        return SKImage.FromPixelCopy(pixels); // the renderer may keep the surface's own snapshot, which the caller must not dispose
    }

    public void Save(string file)
    {
        using var picture = Picture();
        using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
        using var target = File.Create(file);
        png.SaveTo(target);
    }
}
