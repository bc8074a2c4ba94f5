using Wuvi.Kit.Gadgets;

namespace Wuvi.Worlds.Mall.FirstFloor;

/// <summary>A parcel from the <see cref="GiftPacking_MF"/>. A tap opens it, and the very toy that was wrapped grows out of it.</summary>
public sealed class Gift_MF : IOWrapping
{
    const int Puffs = 9;
    const float SecondsToGo = 4, NewbornSize = 0.01f;

    /// <summary>Puffs when it opens.</summary>
    [Own] public Particles? poofEffect;

    /// <summary>What is in one that nobody here has wrapped.</summary>
    public Template? surprise;

    protected override bool Stands => base.Stands && !IsOpened;

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (IsOpened || IsSelected) return false;
        poofEffect?.Burst(Puffs);
        PlaySound("gift open");
        List<IObject> toys = [.. Packed];
        if (Unwrap(toys.Count > 0 ? null : surprise, SecondsToGo) is { } found) toys.Add(found);
        _renderer?.Node.Visible = false;
        foreach (var toy in toys)
        {
            toy.LocalScale = new(NewbornSize);
            toy.LocalScaleLerped = Vector2.One;
        }
        return false;
    }
}
