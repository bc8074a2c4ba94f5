namespace Wuvi.Worlds.FireStation.Garage;

/// <summary>A patch of dirt or of foam on the engine. A tool that is held over it lets it come or go, little by little.</summary>
public sealed class IOFoamFGF : IOTapTarget
{
    const float PerSecond = 0.3f, AsGoodAsWhole = 0.9f, AsGoodAsGone = 0.1f;

    /// <summary>Foam, which is not there at first. Dirt is.</summary>
    public bool isObjectFoam;

    [Own] SpriteRenderer sp = null!;

    /// <summary>How much of it is there, from 0 to 1: what is seen is what counts.</summary>
    [Saved("A", AsText = true)]
    public float foamAlpha
    {
        get => sp.tint.A;
        private set => sp.tint = sp.tint with { A = Math.Clamp(value, 0, 1) };
    }

    /// <summary>It begins afresh; so it does whenever the engine has been out.</summary>
    public override void Init()
    {
        (id, isStatic) = (ID.FOAM, true);
        sp = Get<SpriteRenderer>()!;
        foamAlpha = isObjectFoam ? 0 : 1;
    }

    /// <summary>One tick of coming.</summary>
    public void FadeIn()
    {
        float more = foamAlpha + PerSecond * Stage.TickSeconds;
        foamAlpha = more < AsGoodAsWhole ? more : 1;
    }

    /// <summary>One tick of going.</summary>
    public void FadeOut()
    {
        float less = foamAlpha - PerSecond * Stage.TickSeconds;
        foamAlpha = less > AsGoodAsGone ? less : 0;
    }
}
