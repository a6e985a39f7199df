/*
 * Packs a text's UTF-8 bytes as gzip, in memory.
 */
using System.IO.Compression;
using System.Text;

namespace Zephra;

public static class GZipCompressor
{
    public static byte[] Compress(string text)
    {
        var packed = new MemoryStream();
        // Disposing the gzip stream writes its remaining data and trailer, so it must precede
        // ToArray.
        using (var gzip = new GZipStream(packed, CompressionMode.Compress)) gzip.Write(Encoding.UTF8.GetBytes(text));
        return packed.ToArray();
    }
}
