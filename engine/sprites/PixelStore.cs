using System.IO.Compression;
using System.Security.Cryptography;

namespace Zephra.Engine;

/// <summary>
/// Caches large rendered sprites on the disk: reading them is ten times as fast as rendering. A file begins with a hash of its source and
/// ends with a checksum. Files that are damaged, outdated or for another size are ignored.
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
            return unpacked.ReadByte() < 0; // reading to the end makes the stream check the checksum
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
            Log.Debug($"The picture \"{name}\" isn't kept: {e.Message}");
        }
    }
}
