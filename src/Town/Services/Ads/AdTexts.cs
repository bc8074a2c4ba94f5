/*
 * Turns an advertisement's event into one log line that starts with the name of whoever reports
 * it, such as "Banner view was clicked."
 */
namespace Wuvi.Services.Ads;

/// <summary>The log's lines about what advertisements tell of themselves.</summary>
static class AdTexts
{
    /// <param name="who">"Banner view".</param>
    public static void Tell(string who, AdEvent what, string more)
    {
        // An event without a case here is passed over silently. The detail in "more" is written
        // for loading, payment and the two failures, and ignored otherwise.
        switch (what)
        {
            case AdEvent.Loaded: Log.Info($"{who} loaded an ad with response : {more}"); break;
            // Failures are logged as errors, the rest as information.
            case AdEvent.FailedToLoad: Log.Error($"{who} failed to load an ad with error : {more}"); break;
            case AdEvent.Paid: Log.Info($"{who} paid {more}."); break;
            case AdEvent.ImpressionRecorded: Log.Info($"{who} recorded an impression."); break;
            case AdEvent.Clicked: Log.Info($"{who} was clicked."); break;
            case AdEvent.Opened: Log.Info($"{who} full screen content opened."); break;
            case AdEvent.Closed: Log.Info($"{who} full screen content closed."); break;
            case AdEvent.FailedToOpen: Log.Error($"{who} failed to open full screen content with error : {more}"); break;
        }
    }
}
