/*
 * Checks that preferences survive a restart, damage, a blocked disk and use from several threads.
 * Each test has its own folder, and a new PreferenceStore on that folder plays the part of the
 * next program start. Values set in one store are visible to another only after a Flush, or some
 * time after a Save. The log recorder counts what the stores report.
 */
namespace Zephra.Engine.Tests;

public sealed class PreferenceStoreTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("zephra").FullName;
    readonly LogRecorder log = new();
    readonly PreferenceStore store;

    public PreferenceStoreTests() => store = new(folder);

    public void Dispose()
    {
        log.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// This name hides System.IO.File within the class, which is why the tests write that one out
    /// in full.
    /// </summary>
    string File => Path.Combine(folder, "preferences");

    [Fact]
    public void Values_of_every_kind_outlast_the_program()
    {
        store.SetInt("lowest", int.MinValue);
        store.SetFloat("volume", 0.3f);
        store.SetText("name", "Zoë 🎈 \"\n");
        // A null is kept as an empty text under an existing key, so the fallback "nobody" is not
        // used below.
        store.SetText("empty", null);
        store.SetInt("gone", 1);
        store.Delete("gone");
        store.Flush();

        var next = new PreferenceStore(folder);
        Assert.Equal(int.MinValue, next.GetInt("lowest"));
        Assert.Equal(0.3f, next.GetFloat("volume"));
        Assert.Equal("Zoë 🎈 \"\n", next.GetText("name"));
        Assert.True(next.Has("empty"));
        Assert.Equal("", next.GetText("empty", "nobody"));
        Assert.False(next.Has("gone"));
        Assert.Equal(7, next.GetInt("gone", 7));

        next.DeleteAll();
        next.Flush();
        Assert.False(new PreferenceStore(folder).Has("lowest"));
    }

    [Fact]
    public void A_value_of_another_type_is_answered_by_the_fallback()
    {
        store.SetInt("coins", 5);
        // A number stored as an int is not converted to a float. The failed question must leave
        // the value as it is.
        Assert.Equal(1.5f, store.GetFloat("coins", 1.5f));
        Assert.Equal("none", store.GetText("coins", "none"));
        Assert.Equal(5, store.GetInt("coins"));
    }

    [Fact]
    public async Task What_is_written_together_reaches_the_disk_together()
    {
        var save = Task.CompletedTask;
        store.Together(() =>
        {
            store.SetInt("cleared levels", 1);
            // The flush starts on another thread while the action is still running, and the sleep
            // gives it time to get there. It has to wait for the action to end, or the file would
            // lack the coins.
            save = Task.Run(store.Flush);
            Thread.Sleep(50);
            store.SetInt("coins", 40);
        });
        await save;
        Assert.Equal(40, new PreferenceStore(folder).GetInt("coins"));
    }

    [Fact]
    public async Task A_save_reaches_the_disk_by_itself_with_what_was_written_around()
    {
        store.SetInt("before", 1);
        store.SetInt("saved", 1);
        store.Save();
        store.SetInt("after", 1);
        // Save returns before anything is written. The value set after it must therefore still get
        // into the same file.
        Assert.False(System.IO.File.Exists(File));
        // Waits up to 1200 * 50 milliseconds, which is a minute, and stops as soon as the file is
        // there.
        for (int i = 0; i < 1200 && !System.IO.File.Exists(File); i++) await Task.Delay(50);

        var next = new PreferenceStore(folder);
        Assert.True(next.Has("before") && next.Has("saved") && next.Has("after"));
    }

    [Theory]
    [InlineData("cut off")]
    [InlineData("emptied")]
    [InlineData("one bit turned")]
    public void A_damaged_file_costs_the_last_save_only(string damage)
    {
        // Two flushes are needed, so that there is an earlier save with 1 to fall back on when the
        // one with 2 is damaged.
        store.SetInt("coins", 1);
        store.Flush();
        store.SetInt("coins", 2);
        store.Flush();
        byte[] content = System.IO.File.ReadAllBytes(File);
        // The bit is turned in the last byte. The other two cases leave no bytes at all or one too
        // few.
        if (damage == "one bit turned") content[^1] ^= 1;
        else Array.Resize(ref content, damage == "emptied" ? 0 : content.Length - 1);
        System.IO.File.WriteAllBytes(File, content);

        // If the program ends before its next save, the next start has to find the same value.
        Assert.Equal(1, new PreferenceStore(folder).GetInt("coins"));
        var next = new PreferenceStore(folder);
        Assert.Equal(1, next.GetInt("coins"));
        // Two starts make one entry, so the first has already repaired the file and the second
        // finds nothing wrong. The damaged content is kept beside it.
        Assert.Single(log.Entries);
        Assert.Equal(content, System.IO.File.ReadAllBytes(File + ".damaged"));

        next.SetInt("coins", 3);
        next.Flush();
        Assert.Equal(3, new PreferenceStore(folder).GetInt("coins"));
    }

    [Fact]
    public async Task A_file_that_another_program_looks_at_is_not_damaged()
    {
        // With two saves, a store that took the locked file for a damaged one would come back with
        // 1 and not 2.
        for (int coins = 1; coins <= 2; coins++)
        {
            store.SetInt("coins", coins);
            store.Flush();
        }
        Task<PreferenceStore> next;
        // No other open succeeds while this stream is held. The new store has to keep trying until
        // it is closed.
        using (new FileStream(File, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            next = Task.Run(() => new PreferenceStore(folder));
            await Task.Delay(200);
        }
        Assert.Equal(2, (await next).GetInt("coins"));
        Assert.Empty(log.Entries);
    }

    [Fact]
    public void A_disk_that_refuses_is_reported_once_and_tried_again()
    {
        string blocked = Path.Combine(folder, "blocked");
        // A file stands where the store wants its folder, so nothing can be written below it.
        System.IO.File.WriteAllText(blocked, "");
        var refused = new PreferenceStore(blocked);
        for (int i = 1; i <= 3; i++)
        {
            refused.SetInt("coins", i);
            refused.Flush();
        }
        Assert.Equal(3, refused.GetInt("coins"));
        Assert.Single(log.Entries);

        System.IO.File.Delete(blocked);
        // No value has changed since the last attempt, so the store must remember by itself that
        // it still has something to write.
        refused.Flush();
        Assert.Equal(3, new PreferenceStore(blocked).GetInt("coins"));
    }

    [Fact]
    public void Threads_write_and_flush_side_by_side()
    {
        Parallel.For(0, 8, thread =>
        {
            for (int i = 0; i < 50; i++)
            {
                store.SetInt($"{thread}/{i}", i);
                store.Save();
                // Each of the eight runs flushes five times, at different steps: run 3 at 3, 13,
                // 23, 33 and 43.
                if (i % 10 == thread) store.Flush();
            }
        });
        store.Flush();
        var next = new PreferenceStore(folder);
        // The number 123 stands for the key "2/23" with the value 23. The fallback is -1 because 0
        // is a stored value, and a lost key would otherwise go unnoticed.
        Assert.All(Enumerable.Range(0, 400), n => Assert.Equal(n % 50, next.GetInt($"{n / 50}/{n % 50}", -1)));
    }
}
