/*
 * Checks small helpers that share no state: number queries, neighbours in lists and enums,
 * repeated sequences, table rows and a random generator that can be cloned.
 */
using System.Text;

namespace Zephra.Game.Tests;

public sealed class ExtensionTests
{
    enum Side { Left = -1, Middle, Right }

    /// <summary>
    /// An open end takes the given bound, so "7-" runs to 9, while "-1" is a negative number.
    /// Backward ranges and unreadable parts yield nothing.
    /// </summary>
    [Theory]
    [InlineData("1,3,5-7,-4", new[] { 1, 3, 5, 6, 7, -4 })]
    [InlineData(",2-4,,x-1,4-2", new[] { 2, 3, 4 })]
    [InlineData("7-,-1", new[] { 7, 8, 9, -1 })]
    [InlineData("-", new[] { 0, 1, 2, 3, 4, 5, 6, 7, 8, 9 })]
    public void A_query_names_numbers(string query, int[] numbers) => Assert.Equal(numbers, query.QueryToIndices(0, 9));

    /// <summary>
    /// Only two numbers are drawn, as the whole range has over two billion.
    /// </summary>
    [Fact]
    public void A_query_may_name_all_numbers_there_are() => Assert.Equal([0, 1], "0-2147483647".QueryToIndices(0, 9).Take(2));

    [Fact]
    public void Neighbours_go_round_or_end()
    {
        int[] list = [1, 2, 3];
        Assert.Equal((1, 3, 0, 2), (list.NextOrFirst(3), list.PrevOrLast(1), list.NextOrDefault(3), list.PrevOf(3)));
        // Throws at the end of the list, whereas NextOrFirst throws only for an element that isn't
        // in it.
        Assert.Throws<ArgumentException>(() => list.NextOf(3));
        Assert.Throws<ArgumentException>(() => list.NextOrFirst(4));
        Assert.Equal((Side.Left, Side.Middle), (Side.Right.NextOrFirst(), Side.Right.PrevOrLast()));
    }

    [Fact]
    public void Sequences_repeat_as_long_as_they_may()
    {
        int asked = 0;
        // The condition is asked before each element: five times it is false, and the sixth ends
        // the sequence.
        Assert.Equal([1, 2, 1, 2, 1], new[] { 1, 2 }.RepeatUntil(() => ++asked > 5));
        Assert.Equal((6, 0, 3), (7.Clamp(0, 6), (-1).Clamp(0, 6), 1.Max(3, 2)));
        Assert.Equal(177670ul, "a".Hash());
    }

    [Fact]
    public void Rows_of_a_table_keep_quoted_commas_and_empty_fields()
    {
        // In a raw string \n is two characters, which the reader has to turn into a line break.
        // The empty line ends the table.
        using var reader = new CsvFileReader(new MemoryStream(Encoding.UTF8.GetBytes("""
            a,"b, ""c"" d" dropped,e
            ,,two\nlines,

            never
            """)));
        Assert.Equal(["a", "b, \"c\" d", "e"], reader.ReadRow());
        Assert.Equal(["", "", "two\nlines"], reader.ReadRow());
        Assert.Null(reader.ReadRow());
    }

    [Fact]
    public void A_clone_draws_what_the_original_will()
    {
        var random = new ClonableRandom(7);
        // Moves on from the seed, so a clone that copied only the seed would fail.
        for (int i = 0; i < 5; i++) random.Next();
        var again = random.DeepClone();
        int[] drawn = [.. Draw(random)];
        Assert.Equal(drawn, Draw(again));
        Assert.Equal(6, drawn.Distinct().Count());
        Assert.Equal(random.Next(int.MinValue, int.MaxValue), again.Next(int.MinValue, int.MaxValue));
        Assert.Equal(random.NextDouble(), again.NextDouble());
        Assert.Equal(Bytes(random), Bytes(again));

        static IEnumerable<int> Draw(Random random)
        {
            for (int i = 0; i < 60; i++) yield return random.Next(1, 7);
        }

        static byte[] Bytes(Random random)
        {
            byte[] bytes = new byte[8];
            random.NextBytes(bytes);
            return bytes;
        }
    }
}
