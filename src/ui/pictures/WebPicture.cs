/*
 * Downloads the image once, on the first frame, and draws it clipped to a round shape; until the
 * download has set the field, each draw returns early.
 */
using SkiaSharp;

namespace Zephra;

/// <summary>A round picture from the web. Until it's loaded, and if that fails, the parts behind it stay visible.</summary>
public sealed class WebPicture(string address) : Drawable
{
    /// <summary>
    /// 1,048,576 bytes; a longer response makes the request throw HttpRequestException, which Load
    /// catches.
    /// </summary>
    const int MaxBytes = 1 << 20;

    static readonly HttpClient http = new() { MaxResponseContentBufferSize = MaxBytes, Timeout = TimeSpan.FromSeconds(15) };
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    SKImage? image;

    internal bool IsThere => image != null;

    protected override void OnFirstFrame() => Load().Forget();

    async Task Load()
    {
        try
        {
            // Decoding also runs on the pool thread. Data that can't be decoded gives null, so
            // nothing is drawn and nothing is logged.
            image = await Task.Run(async () => SKImage.FromEncodedData(await http.GetByteArrayAsync(address)));
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException or InvalidOperationException)
        {
            Debugger.Verbose($"There's no picture at {address}: {e.Message}");
        }
    }

    protected override void Draw(SKCanvas canvas, SKRect box)
    {
        if (image == null) return;
        canvas.Save();
        // A box 80 wide gets radius 40, a full circle if it's square.
        canvas.ClipRoundRect(new(box, box.Width / 2), antialias: true);
        canvas.DrawImage(image, box, smooth);
        canvas.Restore();
    }
}
