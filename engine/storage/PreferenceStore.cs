using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Zephra.Engine;

/// Ints, floats and texts by key: in memory for every thread, and in one file that is replaced as a whole.
public sealed class PreferenceStore
{
    /// What one event saves in many places goes to the disk together.
    static readonly TimeSpan SaveDelay = TimeSpan.FromSeconds(0.5);

    enum Kind : byte { Int, Float, Text }

    readonly string path;
    readonly Dictionary<string, object> values = [];
    readonly MemoryStream packed = new();
    readonly Timer timer;
    int changes, changesOnDisk;
    bool isSaveDue, hasFailed;

    public PreferenceStore(string folder)
    {
        path = Path.Combine(folder, "preferences");
        timer = new(_ => Flush());
        if (!TryRead(path)) TryRead(Previous);
    }

    /// The file before its last replacement.
    string Previous => path + ".old";

    /// The fallback also answers for a value of another type.
    public int GetInt(string key, int fallback = 0) => Get(key, fallback);
    public float GetFloat(string key, float fallback = 0) => Get(key, fallback);
    public string GetText(string key, string fallback = "") => Get(key, fallback);

    public void SetInt(string key, int value) => Set(key, value);
    public void SetFloat(string key, float value) => Set(key, value);
    public void SetText(string key, string? value) => Set(key, value ?? "");

    public bool Has(string key)
    {
        lock (values) return values.ContainsKey(key);
    }

    public void Delete(string key)
    {
        lock (values)
            if (values.Remove(key)) changes++;
    }

    public void DeleteAll()
    {
        lock (values)
        {
            if (values.Count > 0) changes++;
            values.Clear();
        }
    }

    T Get<T>(string key, T fallback)
    {
        lock (values) return values.GetValueOrDefault(key) is T value ? value : fallback;
    }

    void Set(string key, object value)
    {
        lock (values)
        {
            if (value.Equals(values.GetValueOrDefault(key))) return;
            values[key] = value;
            changes++;
        }
    }

    /// Everything written so far reaches the disk within half a second. Costs next to nothing.
    public void Save()
    {
        lock (values)
        {
            if (isSaveDue || changes == changesOnDisk) return;
            isSaveDue = true;
        }
        timer.Change(SaveDelay, Timeout.InfiniteTimeSpan);
    }

    /// Everything written so far is on the disk when this returns, unless the disk refuses it.
    public void Flush()
    {
        lock (packed)
        {
            int change;
            KeyValuePair<string, object>[] copy;
            lock (values)
            {
                isSaveDue = false;
                if (changes == changesOnDisk) return;
                change = changes;
                copy = values.ToArray();
            }
            try
            {
                Pack(copy);
                SafeFile.Write(path, packed.GetBuffer().AsSpan(0, (int)packed.Length), Previous);
                lock (values) changesOnDisk = change;
                hasFailed = false;
            }
            catch (Exception e)
            {
                // The next save tries again; one line is enough for all of them.
                if (hasFailed) return;
                hasFailed = true;
                Log.Error($"{path} can't be written; what changes is kept in memory only", e);
            }
        }
    }

    bool TryRead(string file)
    {
        if (!File.Exists(file)) return false;
        try
        {
            Unpack(File.ReadAllBytes(file));
            return true;
        }
        catch (Exception e)
        {
            string aside = file + ".damaged";
            Log.Error($"{file} is damaged: it's kept as {aside}, and what was saved before it is used", e);
            try
            {
                File.Move(file, aside, overwrite: true);
            }
            catch (Exception refused) when (refused is IOException or UnauthorizedAccessException)
            {
                // A folder that can't be written keeps the file as it is.
            }
            return false;
        }
    }

    /// A checksum of the rest, the number of values, then key, kind and value of each.
    void Pack(KeyValuePair<string, object>[] entries)
    {
        packed.SetLength(0);
        var writer = new BinaryWriter(packed);
        writer.Write(0u);
        writer.Write(entries.Length);
        foreach (var (key, value) in entries)
        {
            writer.Write(key);
            switch (value)
            {
                case int number:
                    writer.Write((byte)Kind.Int);
                    writer.Write(number);
                    break;
                case float number:
                    writer.Write((byte)Kind.Float);
                    writer.Write(number);
                    break;
                case string text:
                    writer.Write((byte)Kind.Text);
                    writer.Write(text);
                    break;
            }
        }
        var file = packed.GetBuffer().AsSpan(0, (int)packed.Length);
        BinaryPrimitives.WriteUInt32LittleEndian(file, Checksum(file[sizeof(uint)..]));
    }

    void Unpack(byte[] file)
    {
        if (file.Length < sizeof(uint) || BinaryPrimitives.ReadUInt32LittleEndian(file) != Checksum(file.AsSpan(sizeof(uint))))
            throw new InvalidDataException("The checksum doesn't match the content");
        var reader = new BinaryReader(new MemoryStream(file));
        reader.ReadUInt32();
        int count = reader.ReadInt32();
        values.EnsureCapacity(count);
        for (int i = 0; i < count; i++)
        {
            string key = reader.ReadString();
            values[key] = (Kind)reader.ReadByte() switch
            {
                Kind.Int => reader.ReadInt32(),
                Kind.Float => reader.ReadSingle(),
                _ => reader.ReadString(),
            };
        }
    }

    static uint Checksum(ReadOnlySpan<byte> content)
    {
        uint sum = ~0u;
        var words = MemoryMarshal.Cast<byte, ulong>(content);
        foreach (ulong word in words) sum = BitOperations.Crc32C(sum, word);
        foreach (byte rest in content[(words.Length * sizeof(ulong))..]) sum = BitOperations.Crc32C(sum, rest);
        return sum;
    }
}
