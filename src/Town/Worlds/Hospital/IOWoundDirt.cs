/*
 * Fades a patch tick by tick and then hides its node, which also ends WantsWork. The opacity is
 * kept in a field, so a Fading begun anew goes on from there, until Appear sets it back to 1.
 */
using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Hospital;

/// <summary>Dirt on a graze. It fades under the cleaner within a second.</summary>
public sealed class IOWoundDirt : IOHoverModify
{
    const float Gone = 0.001f;

    float dirtAlpha = 1;

    [field: Own]
    SpriteRenderer dirtSprite => field ??= Node.GetBelow<SpriteRenderer>(includeInactive: true)!;

    public override bool WantsWork => Node.ActiveSelf;

    public void Appear()
    {
        dirtSprite.tint = Tint.White.Faded(dirtAlpha = 1);
        Node.Show(true);
    }

    public Steps Fading()
    {
        while (dirtAlpha > Gone)
        {
            yield return Wait.Frame;
            dirtAlpha -= Stage.TickSeconds;
            // The last tick may overshoot below 0, so the tint is floored.
            dirtSprite.tint = Tint.White.Faded(Math.Max(0, dirtAlpha));
        }
        Node.Show(false);
    }

    protected override void InitID() => (selfID, isStatic) = (ID.WOUNDDIRT, true);

    protected override Steps Change() => Fading();
}
