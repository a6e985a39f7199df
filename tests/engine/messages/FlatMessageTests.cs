using Google.FlatBuffers;

namespace Zephra.Engine.Tests;

public sealed class FlatMessageTests
{
    sealed record Names(string[] All);

    /// <summary>The message refers to the same text again and again: read in full, its 50 kB would take 200 MB.</summary>
    [Fact]
    public void A_small_message_cannot_fill_the_memory()
    {
        var builder = new FlatBufferBuilder(1024);
        var text = builder.CreateString(new string('x', 10_000));
        builder.StartVector(4, 10_000, 4);
        for (int i = 0; i < 10_000; i++) builder.AddOffset(text.Value);
        var all = builder.EndVector();
        builder.StartTable(1);
        builder.AddOffset(0, all.Value, 0);
        builder.Finish(builder.EndTable());
        Assert.Throws<InvalidDataException>(() => FlatMessage.Read<Names>(builder.SizedByteArray()));
    }
}
