using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Hospital;

/// <summary>
/// The graze itself. It is sewn in two stages, and what has been done stays done when the needle leaves. Each time that this comes it makes
/// a stitch at once, so that short touches get there too.
/// </summary>
public sealed class IOWoundCut : IOHoverModify
{
    const float PerSecond = 2, HalfSewn = 10, Sewn = 20, AtOnce = 2, SeamBeforeLast = 0.8f;

    /// <summary>What it looks like before.</summary>
    public Sprite cutSprite = null!;

    /// <summary>Half sewn, and sewn.</summary>
    public List<Sprite> StitchSprites = [];

    /// <summary>What shows the stitches one by one: it grows from its pivot over a picture of them all.</summary>
    [Own] public Node seam = null!;

    float t;

    [field: Own]
    SpriteRenderer spriteRend => field ??= Node.GetBelow<SpriteRenderer>(includeInactive: true)!;

    public bool isStitched { get; private set; }

    public override bool WantsWork => !isStitched;

    /// <summary>Nothing is sewn yet.</summary>
    public void Open()
    {
        isStitched = false;
        spriteRend.sprite = cutSprite;
        Sew(-t);
    }

    public Steps Stitching()
    {
        Sew(AtOnce);
        while (!isStitched)
        {
            yield return Wait.Frame;
            Sew(PerSecond * Stage.TickSeconds);
        }
    }

    /// <summary>Makes the needle show itself.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (Node.GetAbove<StitchingMiniGame>() is not { } game) return false;
        (game.stitcher.Node.ActiveSelf ? game.stitcher : (IObject)game.woundCleaner).Squash(2);
        PlaySound("tap");
        return true;
    }

    protected override void InitID() => (selfID, isStatic) = (ID.WOUNDCUT, true);

    protected override Steps Change() => Stitching();

    void Sew(float more)
    {
        t += more;
        isStitched = t > Sewn;
        // Until the last stitch is made, one sees that some are missing.
        seam.LocalScale = new(isStitched ? 1 : Math.Clamp(SeamBeforeLast * t / Sewn, 0.001f, SeamBeforeLast), 1);
        if (t > HalfSewn) spriteRend.sprite = StitchSprites[isStitched ? 1 : 0];
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (StitchSprites.Count != 2) check.Mistake(nameof(StitchSprites), "it needs two: half sewn, and sewn");
    }
}
