namespace Wuvi.Kit.Tools;

/// <summary>A stain. It is there again at every visit.</summary>
public sealed class ChangeAlpha : IOTapTarget, IStartsAnew
{
    const float Kept = 0.95f, Gone = 0.1f;

    /// <summary>The picture of the stain, which fades.</summary>
    [Own] public SpriteRenderer _renderer = null!;

    /// <summary>Sparkles once, when it is gone.</summary>
    [Own] public Particles? ShineParticle;

    public bool IsClean => _renderer.tint.A == 0;

    public override void Init()
    {
        base.Init();
        id = ID.STAIN;
    }

    /// <summary>One step of fading; it is gone as soon as nobody would see it.</summary>
    public void ChangeColor()
    {
        if (IsClean) return;
        _renderer.tint = _renderer.tint.Faded(_renderer.tint.A * Kept > Gone ? Kept : 0);
        if (!IsClean) return;
        ShineParticle?.Burst(8);
        PlaySound("shine");
    }
}
