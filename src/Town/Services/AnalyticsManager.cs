using System.Globalization;

namespace Wuvi.Services;

/// <summary>What is told of play. Each event becomes a line of the local log; nothing leaves the machine.</summary>
public sealed class AnalyticsManager
{
    /// <summary>One event, put together and then sent. Blanks in names become "_".</summary>
    public sealed class Builder(string name)
    {
        readonly List<string> words = ["event", RemoveSpaces(name)];

        public Builder Add(string parameter, string value)
        {
            words.Add($"{RemoveSpaces(parameter)}={value}");
            return this;
        }

        public Builder Add(string parameter, double value) => Add(parameter, value.ToString("0.###", CultureInfo.InvariantCulture));

        public Builder About(Component thing) => Add("Name", thing.Name).Add("Hierarchy", thing.GetAnalyticsName());

        public void Send() => Log.Info(string.Join(' ', words));

        static string RemoveSpaces(string text) => text.Trim().Replace(' ', '_');
    }
}
