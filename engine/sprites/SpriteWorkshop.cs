using System.Collections.Concurrent;

namespace Zephra.Engine;

/// <summary>
/// Renders sprites on background threads. The latest request comes first, as that sprite is on the screen now. Sprites that are only
/// prepared come last.
/// </summary>
static class SpriteWorkshop
{
    static readonly BlockingCollection<SpriteImage> orders = new(new ConcurrentStack<SpriteImage>()), ahead = [];

    /// <summary>Renderings that can be moved to the graphics card.</summary>
    static readonly ConcurrentQueue<SpriteImage> prepared = new();

    /// <summary>Starts the threads. One core stays free for the main thread.</summary>
    static SpriteWorkshop() => Start(Math.Max(1, Environment.ProcessorCount - 1));

    /// <summary>
    /// Starts this number of threads, each from the one before. If the main thread started all of them, the first frame would be late on a
    /// busy machine.
    /// </summary>
    static void Start(int threads) => new Thread(() =>
    {
        if (threads > 1) Start(threads - 1);
        Work();
    }) { Name = "Sprites", IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();

    public static void Order(SpriteImage image) => orders.Add(image);
    public static void Prepare(SpriteImage image) => ahead.Add(image);

    /// <summary>Moves prepared sprites to the graphics card, as many as this frame has time for.</summary>
    public static void ShowPrepared()
    {
        while (!Loop.IsOverBudget && prepared.TryDequeue(out var image)) image.ShowPrepared();
    }

    static void Work()
    {
        BlockingCollection<SpriteImage>[] queues = [orders, ahead];
        while (true)
        {
            int queue = BlockingCollection<SpriteImage>.TakeFromAny(queues, out var image);
            try
            {
                if (queue == 0) image!.MakeOrdered();
                else
                {
                    image!.MakePrepared();
                    prepared.Enqueue(image);
                }
            }
            catch (Exception e)
            {
                Log.Error($"{image} can't be drawn", e);
            }
        }
    }
}
