using Wuvi.Kit.Bath;

namespace Wuvi.Worlds.Hotel.Corridor;

/// <summary>
/// A piece of laundry. Its stains are drawn in its own colour and darkened by a tint: a wash makes that white, and they are gone.
/// </summary>
public sealed class IOLaundry : IOSimple, ILaundry
{
    public bool isClean { get; private set; }

    public void GetClean()
    {
        isClean = true;
        foreach (var part in Node.Children)
            if (part.Get<SpriteRenderer>() is { } picture) picture.tint = Tint.White;
    }

    [Saved("clean", OnlyIfSet = true)]
    bool Clean
    {
        get => isClean;
        set
        {
            if (value) GetClean();
        }
    }
}
