namespace Wuvi.Worlds.Airport.Terminal;

/// <summary>A scale for luggage: the wider a thing, the heavier.</summary>
public sealed class IEWeighMachine : IEShelf
{
    /// <summary>A full kilogram is one wherever the thing stands: far from the middle its width is a hair less.</summary>
    const float WeightOfWidth = 20, Hair = 0.01f;

    /// <summary>Shows the weight.</summary>
    [Own] public Label weighingText = null!;

    /// <summary>The weight that it shows with nothing on it.</summary>
    public int w;

    /// <summary>Its front. What is let go with the finger on that is put onto the plate, too.</summary>
    [Own] public IEntity? front;

    /// <summary>Heard when something is put on it.</summary>
    [SoundKey] public string? weighingSound;

    [Own] readonly List<(Link<IObject> Thing, int Weight)> weights = [];

    public override void Init()
    {
        base.Init();
        SetText(w);
    }

    public override float LowestFootOf(IObject thing) =>
        thing.HeldAt is { } finger && front?.IsOverlapPoint(finger) == true ? float.NegativeInfinity : Bottom;

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        iSystem.Audio.PlayOneShot(weighingSound);
    }

    public void SetText(int weight) => weighingText.Number = weight;

    public override void OnChildAttached(IEntity child)
    {
        base.OnChildAttached(child);
        if (child is not IObject thing) return;
        weights.Add((thing, (int)(thing.FinalBox.Size.X * WeightOfWidth + Hair)));
        Weigh();
    }

    /// <summary>It loses what the thing has weighed, even if that has grown meanwhile.</summary>
    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        weights.RemoveAll(entry => entry.Thing.Value == null || entry.Thing.Value == child);
        Weigh();
    }

    void Weigh() => SetText(w + weights.Sum(entry => entry.Weight));
}
