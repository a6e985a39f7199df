namespace Zephra;

/// <summary>Writes each result of the pool recorders into a new file, and reads the latest warm-up counts.</summary>
public static class PoolRecordManager
{
    const string SummaryPrefix = "pool_warmup_info";

    /// <summary>Writes a new file, whose name has the date and, from the second file of a day on, a number.</summary>
    public static void WriteRecord(string prefix, string content) => SafeFile.Write(GetPath(prefix, CountOfToday(prefix)), content);

    public static void WriteSummary(IEnumerable<WarmUpInfo> infos) => WriteRecord(SummaryPrefix, Json.Typed().Write(infos));

    /// <summary>
    /// Returns the latest warm-up counts of today, for <see cref="Pool.WarmUpByRecordAsync"/>. Empty if nothing was recorded today.
    /// </summary>
    public static WarmUpInfo[] ReadLatestSummary()
    {
        int count = CountOfToday(SummaryPrefix);
        Debugger.Assert(count > 0, "생성된 프로파일이 하나도 없습니다. 레코더를 먼저 실행해주세요.");
        return count == 0 ? [] : Json.Compact.Read<WarmUpInfo[]>(File.ReadAllText(GetPath(SummaryPrefix, count - 1))) ?? [];
    }

    static int CountOfToday(string prefix)
    {
        int count = 0;
        while (File.Exists(GetPath(prefix, count))) count++;
        return count;
    }

    static string GetPath(string prefix, int index) =>
        Path.Combine(Folders.Data, $"{prefix}_{Clock.Now:yyyyMMdd}{(index > 0 ? $"_{index}" : "")}.csv");
}
