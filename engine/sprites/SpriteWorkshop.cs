using System.Collections.Concurrent;

namespace Zephra.Engine;

/// <summary>
/// Makes the pixels of sprites beside the frame. What was ordered last comes first: it's what is to be seen now. What is only prepared
/// waits until all that is done.
/// </summary>
static class SpriteWorkshop
{
    static readonly BlockingCollection<SpriteImage> orders = new(new ConcurrentStack<SpriteImage>()), ahead = [];

    /// <summary>Ready to be moved to where they are drawn from.</summary>
    static readonly ConcurrentQueue<SpriteImage> prepared = new();

    /// <summary>One core stays free for the frame.</summary>
    static SpriteWorkshop() => Start(Math.Max(1, Environment.ProcessorCount - 1));

    /// <summary>
    /// Each thread starts the next one: a busy machine takes its time for each, and the first frame would wait for them all.
    /// </summary>
    static void Start(int threads) => new Thread(() =>
    {
        if (threads > 1) Start(threads - 1);
        Work();
    }) { Name = "Sprites", IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();

    public static void Order(SpriteImage image) => orders.Add(image);
    public static void Prepare(SpriteImage image) => ahead.Add(image);

    /// <summary>As many as the frame has time for.</summary>
    public static void ShowPrepared()
    {
        while (!Loop.HasWorkedLong && prepared.TryDequeue(out var image)) image.ShowPrepared();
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
