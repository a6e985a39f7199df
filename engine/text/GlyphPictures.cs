using System.Buffers.Binary;
using SkiaSharp;

namespace Zephra.Engine;

/// <summary>
/// The bitmaps of the emoji font. Its tables are the usual CBLC and CBDT, renamed to zBLC and zBDT so that no system finds them: some
/// systems would draw these glyphs by themselves, others wouldn't.
/// </summary>
sealed class GlyphPictures
{
    const uint PlaceTable = 0x7A424C43, DataTable = 0x7A424454;

    /// <summary>The length of a table's header, in bytes.</summary>
    const int Header = 8;

    /// <summary>The length of a glyph's metrics, in bytes. The length of its picture comes after them.</summary>
    const int Measures = 5;

    readonly byte[] places, data;
    readonly Dictionary<ushort, SKImage?> known = [];

    public GlyphPictures(SKTypeface font) =>
        (places, data) = font.TryGetTableData(PlaceTable, out var found) && font.TryGetTableData(DataTable, out var pictures)
            ? (found, pictures) : ([], []);

    /// <summary>The picture of a glyph, or null if the glyph has an outline instead, or is empty.</summary>
    public SKImage? this[ushort glyph] => known.TryGetValue(glyph, out var picture) ? picture : known[glyph] = Find(glyph);

    SKImage? Find(ushort glyph)
    {
        if (places.Length == 0) return null;
        int ranges = Number(places, Header), count = Number(places, Header + 8);
        for (int range = ranges; range < ranges + 8 * count; range += 8)
        {
            int first = Short(range), last = Short(range + 2);
            if (glyph < first || glyph > last) continue;
            int table = ranges + Number(places, range + 4), offsets = table + 8, at = offsets + 4 * (glyph - first);
            int from = Number(places, table + 4) + Number(places, at) + Measures;
            return Number(places, at) == Number(places, at + 4) ? null : SKImage.FromEncodedData(data.AsSpan(from + 4, Number(data, from)));
        }
        return null;
    }

    int Short(int at) => BinaryPrimitives.ReadUInt16BigEndian(places.AsSpan(at));
    static int Number(byte[] table, int at) => BinaryPrimitives.ReadInt32BigEndian(table.AsSpan(at));
}
