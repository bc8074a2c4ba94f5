using System.Globalization;

namespace Wuvi.Services;

/// <summary>One event about play, put together and then sent. It becomes a line of the local log; nothing leaves the machine.</summary>
public sealed class AnalyticsManager
{
    readonly List<string> words;

    AnalyticsManager(string name) => words = ["event", Tidy(name)];

    public static AnalyticsManager Event(string name) => new(name);

    public AnalyticsManager With(string name, string value)
    {
        words.Add($"{Tidy(name)}={value}");
        return this;
    }

    public AnalyticsManager With(string name, double value) => With(name, value.ToString("0.###", CultureInfo.InvariantCulture));

    public AnalyticsManager About(Component thing) => With("Name", thing.Name).With("Hierarchy", thing.GetAnalyticsName());

    public void Send() => Log.Info(string.Join(' ', words));

    static string Tidy(string name) => name.Trim().Replace(' ', '_');
}
