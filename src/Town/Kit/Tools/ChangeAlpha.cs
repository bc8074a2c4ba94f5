namespace Wuvi.Kit.Tools;

/// <summary>A stain. It is there again at every visit.</summary>
public sealed class ChangeAlpha : IEntity, IStartsAnew
{
    const float Kept = 0.95f, Gone = 0.1f;

    /// <summary>What fades.</summary>
    [Own] public SpriteRenderer body = null!;

    /// <summary>Sparkles once, when it is gone.</summary>
    [Own] public Particles? ShineParticle;

    public bool IsClean => body.tint.A == 0;

    public override void Init() => id = ID.STAIN;

    public void ChangeColor()
    {
        if (IsClean) return;
        body.tint = body.tint.Faded(body.tint.A * Kept > Gone ? Kept : 0);
        if (!IsClean) return;
        ShineParticle?.Burst(8);
        PlaySound("shine");
    }
}
