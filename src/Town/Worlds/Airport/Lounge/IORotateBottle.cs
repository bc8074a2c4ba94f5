using Wuvi.Kit.Liquids;

namespace Wuvi.Worlds.Airport.Lounge;

/// <summary>A café's bottle: it leans as soon as it is picked up, and pours for as long as it is held over a vessel.</summary>
public sealed class IORotateBottle : IOSimple, ILiquidFiller
{
    const float LeaningPerTick = 8, SecondsUntilThere = 0.3f, Leaning = 120;
    const int TicksOfDripping = 50;

    /// <summary>The colour that it pours.</summary>
    public Tint liquidColor = Tint.White;

    /// <summary>The layer that leans, with all that hangs under it; left out, the first one.</summary>
    [Own, SetByCode] public SpriteRenderer renderer = null!;

    /// <summary>What it pours into must touch this, its mouth.</summary>
    [Own] public Collider lidCollider = null!;

    /// <summary>The drops that fall from its mouth.</summary>
    [Own] public Particles waterFall = null!;

    /// <summary>Heard as long as it pours.</summary>
    [SoundKey] public string? pourSound = "tap water on sound";

    [Own] AudioSource soundObj = null!;
    int counter;

    public override void Init()
    {
        base.Init();
        renderer ??= _renderer!;
        onReleaseFilter.AddInteractors(ID.GLASS, ID.WALL);
        lidCollider.Enabled = false;
        (soundObj = Node.Add<AudioSource>()).clip = iSystem.Audio.GetAudioClip(pourSound);
        soundObj.loop = true;
    }

    public override void IUpdate()
    {
        base.IUpdate();
        var picture = renderer.Node;
        if (!IsSelected && picture.Flourish is { Turn: 0, Move: { X: 0, Y: 0 } }) return;
        bool leans = picture.LeanTowards(IsSelected ? Leaning : 0, LeaningPerTick);
        var below = IsSelected ? this.EntitiesToFill(lidCollider).OfType<IOLiquidCarrier>().FirstOrDefault() : null;
        picture.GuideNeck(waterFall, below?.filler?.PlaceAbove());
        if (below != null && leans) PourInto(below);
        else if (!IsSelected || ++counter > TicksOfDripping) StopPouring();
    }

    public IEntity GetEntity() => this;

    public Tint GetLiquidColor() => liquidColor;

    void PourInto(IOLiquidCarrier carrier)
    {
        counter = 0;
        waterFall.RunInto(carrier.filler, liquidColor);
        if (!soundObj.IsPlaying) soundObj.Play();
        // Asked at every tick: another bottle may have been there just before, or somebody drinks meanwhile.
        if (carrier.liquidFiller != null) return;
        carrier.FillFrom(this, SecondsUntilThere);
    }

    void StopPouring()
    {
        waterFall.RunInto(null, liquidColor);
        soundObj.Stop();
    }
}
