namespace Wuvi.Kit.Plants;

/// <summary>Whatever waters what grows.</summary>
public interface ISprinkler
{
    /// <summary>What it waters just now.</summary>
    Links<IGrowingField> growingFields { get; }

    /// <summary>One tick of water for each of them.</summary>
    void Watering();
}

/// <summary>The water of a can, a hose or a ground sprinkler. Its owner says what that reaches.</summary>
public sealed class Sprinkler : ISprinkler
{
    readonly Links<IGrowingField> fields = new();

    public Links<IGrowingField> growingFields => fields;

    public void AddField(IGrowingField field)
    {
        if (!fields.Contains(field)) fields.Add(field);
    }

    public void RemoveField(IGrowingField field) => fields.Remove(field);

    public void ClearFieldList() => fields.Clear();

    public void Watering()
    {
        foreach (var field in fields) field.CultivateGrowable();
    }

    /// <summary>
    /// For a tool that begins to hover: true when there is something to water, which it then does with each <see cref="Watering"/>.
    /// </summary>
    public bool ComeOver(IEntity entity)
    {
        if (entity is not IGrowingField { IsPlantReady: false } field) return false;
        AddField(field);
        return true;
    }

    /// <summary>The tool has left.</summary>
    public void Leave(IEntity entity)
    {
        if (entity is IGrowingField field) RemoveField(field);
    }
}
