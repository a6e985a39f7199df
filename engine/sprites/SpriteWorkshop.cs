using System.Collections.Concurrent;

namespace Zephra.Engine;

/// Makes the pixels of sprites beside the frame. What was ordered last comes first: it's what is to be seen now. What is only prepared
/// waits until all that is done.
static class SpriteWorkshop
{
    static readonly BlockingCollection<SpriteImage> orders = new(new ConcurrentStack<SpriteImage>()), ahead = [];

    static SpriteWorkshop()
    {
        // One core stays free for the frame.
        for (int i = 1; i < Math.Max(2, Environment.ProcessorCount); i++)
            new Thread(Work) { Name = "Sprites", IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();
    }

    public static void Order(SpriteImage image) => orders.Add(image);
    public static void Prepare(SpriteImage image) => ahead.Add(image);

    static void Work()
    {
        BlockingCollection<SpriteImage>[] queues = [orders, ahead];
        while (true)
        {
            int queue = BlockingCollection<SpriteImage>.TakeFromAny(queues, out var image);
            try
            {
                if (queue == 0) image!.MakeOrdered();
                else image!.MakePrepared();
            }
            catch (Exception e)
            {
                Log.Error($"{image} can't be drawn", e);
            }
        }
    }
}
