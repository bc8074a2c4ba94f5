namespace Wuvi.Services;

/// <summary>Every word that the town shows, in the machine's language, else in English, else as whoever asks has it.</summary>
public sealed class LocalizationManager(ContentLibrary content, string language)
{
    /// <summary>In a table: this text is the caller's, whatever the English column says.</summary>
    const string LeftToCaller = "####";

    public static LocalizationManager Instance => PluginManager.Instance.Localization;

    public LocalizationData localizationData { get; } = new(content, language);

    public LocalizationData defLocalizationData => field ??=
        language.Equals(Surroundings.English, StringComparison.OrdinalIgnoreCase) ? localizationData : new(content, Surroundings.English);

    /// <summary>Whether there was a table to read.</summary>
    public bool isReady => localizationData.data.Count > 0;

    public string GetText(string key, string defaultText) =>
        Get(key, defaultText, "Text") is var text && text != LeftToCaller ? text : defaultText;

    public Alphabet? GetFont(string key, Alphabet? defaultFont) => Get(key, defaultFont, "Font");

    public Sprite? GetSprite(string key, Sprite? defaultSprite) => Get(key, defaultSprite, "Sprite");

    public T Get<T>(string key, T defaultValue, string columnType) =>
        localizationData.Find(columnType, key) is T own ? own
        : defLocalizationData.Find(columnType, key) is T english ? english : defaultValue;
}
