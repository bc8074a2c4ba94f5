/*
 * Serves one bandage slot on a character, drawing the wrap sprite of a roll on the rig in place of
 * the bandage itself. Previews and worn plasters share that one renderer, so ShowWhatIsWorn must
 * follow a preview to restore it. The mouth slot also shrinks and hides the hair while its plaster
 * is on.
 */
using Wuvi.Characters.Skin;

namespace Wuvi.Characters.Wearables.Clinic;

/// <summary>The worn plaster is there to be pulled off, but is not drawn: its wrap on the rig is.</summary>
public sealed class PlasterHandler(CharacterBehaviour character, PlasterSide side, string bone)
    : AnchorHandler<IOPlasterBandage>(character, bone)
{
    const float PreviewAlpha = 0.8f, HairWaits = 0.3f, HairStep = 0.15f, LeastHair = 0.75f;

    static readonly Vector3 Forehead = new(0, 1, 0);

    TimedTask? hairTask;

    SpriteRenderer Wrap => Character.Rig[Anchor.Name].Cloth;

    /// <summary>
    /// The plaster's Side has to be set first, as IOPlasterBandage.AimAt does before it filters
    /// slots with this. A tucked-in character is refused on both hands.
    /// </summary>
    public override bool Takes(IOSimple item) =>
        item is IOPlasterBandage plaster && plaster.Side == side && (side == PlasterSide.Mouth || !Character.IsTuckedIn);

    public void Preview(BandageRoll roll) => Show(roll, PreviewAlpha);

    public void ShowWhatIsWorn() => Show(current as BandageRoll, 1);

    public override void OnRemoveExternally(IOSimple item)
    {
        base.OnRemoveExternally(item);
        // Undoes the hiding in PutOn; otherwise the plaster would stay invisible once pulled off.
        item.Node.Visible = true;
        ShowWhatIsWorn();
        if (side == PlasterSide.Mouth) TuckHair(away: false, atOnce: false);
    }

    protected override Vector3 PlaceOf(IOPlasterBandage item) => side == PlasterSide.Mouth ? Forehead : default;

    protected override void PutOn(IOSimple item, bool atOnce)
    {
        base.PutOn(item, atOnce);
        item.Node.Visible = false;
        Show((BandageRoll)item, 1);
        if (side == PlasterSide.Mouth) TuckHair(away: true, atOnce);
    }

    void Show(BandageRoll? roll, float alpha) => (Wrap.sprite, Wrap.tint) = (roll?.WrapFor(Anchor.Name), Tint.White.Faded(alpha));

    /// <summary>One task at a time, or a plaster that is pulled off at once would still take the hair away.</summary>
    void TuckHair(bool away, bool atOnce)
    {
        hairTask?.Stop();
        if (atOnce) SizeHair(away ? LeastHair : 1);
        else hairTask = Character.GetISystem()!.Run(Tuck(away));
    }

    Steps Tuck(bool away)
    {
        if (away) yield return Wait.Seconds(HairWaits);
        // Starting from the present size lets a tween that was stopped halfway turn back without a
        // jump.
        float from = Character.Rig[HairHandler.Bones[0]].Swell.X;
        yield return Wait.For(IObject.Tween(HairStep, progress => SizeHair(float.Lerp(from, away ? LeastHair : 1, progress))));
    }

    /// <summary>
    /// Hair stays visible while it shrinks from 1 and is hidden on reaching 0.75; on the way back,
    /// 0.875 already shows it again.
    /// </summary>
    void SizeHair(float size)
    {
        foreach (string name in HairHandler.Bones)
            (Character.Rig[name].Swell, Character.Rig[name].IsHidden) = (new(size), size <= LeastHair);
    }
}
