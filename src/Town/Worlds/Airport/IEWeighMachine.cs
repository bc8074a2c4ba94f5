namespace Wuvi.Worlds.Airport;

/// <summary>A scale for luggage: the wider a thing, the heavier.</summary>
public sealed class IEWeighMachine : IEShelf
{
    const float WeightOfWidth = 20;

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
        weighingSound = iSystem.Audio.GetAudioKey(weighingSound, "");
        SetText(w);
    }

    public override bool OnHandleInteractee(IObject interactee)
    {
        if (interactee.ReachesBelow(Bottom) && (interactee.HeldAt is not { } finger || front?.IsOverlapPoint(finger) != true)) return false;
        HandleInteractee(interactee);
        return true;
    }

    public void SetText(int weight) => weighingText.Number = weight;

    public override void OnChildAttached(IEntity child)
    {
        base.OnChildAttached(child);
        if (child is not IObject thing) return;
        weights.Add((thing, (int)(thing.FinalBox.Size.X * WeightOfWidth)));
        Weigh();
        if (!iSystem.IsRestoring) iSystem.Audio.PlayOneShot(weighingSound);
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
