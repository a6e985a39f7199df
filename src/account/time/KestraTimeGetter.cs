using System.Globalization;

namespace Zephra;

/// <summary>Asks the studio's time service, which is separate from the cloud functions.</summary>
public sealed class KestraTimeGetter : BaseTimeGetter
{
    public override async Task<(bool IsSuccess, DateTime Time, double JumpSec)> GetTime() =>
        DateTime.TryParseExact(await Ask(ServerTime.AddressOf("/api/time.php")), "yyyyMMddHHmmss", CultureInfo.InvariantCulture,
            DateTimeStyles.None, out var time) ? Told(time.ToTimestamp()) : default;
}
