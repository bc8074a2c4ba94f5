namespace Wuvi.Shell.Travel;

/// <summary>The way back: the scenes that were opened one from the other, each with the configuration it was opened with.</summary>
public sealed class SceneStack
{
    readonly List<(string Name, JsonNode? Config)> entries = [];

    public int Count => entries.Count;

    public void Push(string sceneName, JsonNode? config) => entries.Add((sceneName, config));

    public (string Name, JsonNode? Config) Peek() => entries[^1];

    public (string Name, JsonNode? Config) Pop()
    {
        var top = Peek();
        entries.RemoveAt(Count - 1);
        return top;
    }

    public SceneStack Copy()
    {
        var copy = new SceneStack();
        copy.entries.AddRange(entries);
        return copy;
    }

    /// <summary>The name so many entries below the top, if there is one.</summary>
    public string? NameBelowTop(int steps) => steps < Count ? entries[^(steps + 1)].Name : null;
}
