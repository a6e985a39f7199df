using System.Collections.Concurrent;

namespace Zephra.Engine;

/// Makes the pixels of sprites beside the frame. What was ordered last comes first: it's what is to be seen now.
static class SpriteWorkshop
{
    static readonly BlockingCollection<SpriteImage> orders = new(new ConcurrentStack<SpriteImage>());

    static SpriteWorkshop()
    {
        // One core stays free for the frame.
        for (int i = 1; i < Math.Max(2, Environment.ProcessorCount); i++)
            new Thread(Work) { Name = "Sprites", IsBackground = true, Priority = ThreadPriority.BelowNormal }.Start();
    }

    public static void Order(SpriteImage image) => orders.Add(image);

    static void Work()
    {
        foreach (var image in orders.GetConsumingEnumerable())
            try
            {
                image.MakeOrdered();
            }
            catch (Exception e)
            {
                Log.Error($"{image} can't be drawn", e);
            }
    }
}
