using System.IO.Compression;
using System.Security.Cryptography;

namespace Zephra.Engine;

/// <summary>
/// Keeps large pictures on the disk, from where they come ten times faster than they are drawn. A file starts with the mark of its source
/// and ends with a checksum; one that is damaged, out of date or for another size is no use.
/// </summary>
static class PixelStore
{
    static string PathOf(string name) => Path.Combine(Folders.Cache, "sprites", name);

    public static bool Read(string name, byte[] source, Span<byte> pixels)
    {
        if (!File.Exists(PathOf(name))) return false;
        try
        {
            using var file = File.OpenRead(PathOf(name));
            Span<byte> mark = stackalloc byte[SHA256.HashSizeInBytes];
            file.ReadExactly(mark);
            if (!mark.SequenceEqual(SHA256.HashData(source))) return false;
            using var unpacked = new ZLibStream(file, CompressionMode.Decompress);
            unpacked.ReadExactly(pixels);
            return unpacked.ReadByte() < 0; // only the end brings the checksum
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    public static void Write(string name, byte[] source, ReadOnlySpan<byte> pixels)
    {
        using var content = new MemoryStream();
        content.Write(SHA256.HashData(source));
        using (var packed = new ZLibStream(content, CompressionLevel.Fastest, leaveOpen: true)) packed.Write(pixels);
        try
        {
            SafeFile.Write(PathOf(name), content.ToArray());
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Debug($"the picture \"{name}\" isn't kept: {e.Message}");
        }
    }
}
