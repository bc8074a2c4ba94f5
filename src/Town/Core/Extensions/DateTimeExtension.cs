/*
 * Turns times into numbers and back, also from text that may be unreadable.
 */
using System.Globalization;

namespace Wuvi.Core.Extensions;

/// <summary>Whole seconds since 1970, without regard to time zones.</summary>
public static class DateTimeExtension
{
    public static long ToUnixTime(this DateTime time) => (long)(time - DateTime.UnixEpoch).TotalSeconds;

    public static DateTime FromUnixTime(long seconds) => DateTime.UnixEpoch.AddSeconds(seconds);

    /// <summary>
    /// Null, malformed or out-of-range text gives the fallback; the range is checked first because
    /// AddSeconds throws beyond what a DateTime can hold.
    /// </summary>
    public static DateTime FromUnixTime(string? text, DateTime otherwise) =>
        long.TryParse(text, CultureInfo.InvariantCulture, out long seconds) && seconds > DateTime.MinValue.ToUnixTime()
            && seconds < DateTime.MaxValue.ToUnixTime()
            ? FromUnixTime(seconds)
            : otherwise;
}
