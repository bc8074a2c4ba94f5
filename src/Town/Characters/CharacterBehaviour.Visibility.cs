using Wuvi.Characters.Wearables.Eyes;
using Wuvi.Characters.Wearables.Heads;

namespace Wuvi.Characters;

// Vanishing. All that is kept is until when, so no two spells can get in each other's way and leave somebody unseen for good.
public partial class CharacterBehaviour : IConceals
{
    const float Vanishing = 1.1f, Appearing = 0.3f, BeforeAppearing = 0.5f, SpellOfTablet = 10, Shimmer = 0.2f;
    const float AroundNose = 0.55f, BetweenLenses = 0.26f, SizeOfHead = 1.8f;

    double unseenUntil;
    float presence = 1;
    bool keepsHatAndEyes;

    /// <summary>Fades to a hat and two eyes, until <see cref="Visible"/>.</summary>
    public void InVisible(bool atOnce = false)
    {
        (unseenUntil, keepsHatAndEyes) = (double.PositiveInfinity, true);
        ShowPresence(atOnce && !inPalette ? 0 : presence);
    }

    public override Bounds Face => Bounds.Around(Rig["nose"].Node.Position.AsVector2(), new(SizeOfHead));

    public void Visible() => unseenUntil = presence == 1 ? 0 : Stage.Time + BeforeAppearing;

    /// <summary>Fades away altogether, and comes back by itself. It does nothing to one who wears the vanishing hat.</summary>
    public void InvisibleToVisible()
    {
        if (double.IsFinite(unseenUntil)) (unseenUntil, keepsHatAndEyes) = (Stage.Time + SpellOfTablet, false);
    }

    /// <summary>
    /// No finger there finds what it holds or wears: that cannot be seen, or it is a hat and the finger is on the face, or glasses and the
    /// finger is on the nose, or it is behind a roof.
    /// </summary>
    public bool Conceals(IObject thing, Vector2 point) =>
        Vector2.Distance(point, Rig["nose"].Node.Position.AsVector2()) < NoseShownBy(thing) || Node.Mask?.Shows(point) == false
        || Rig.Joints.Any(joint => (joint.IsHidden || joint.Node.Flourish.Alpha == 0) && thing.Node.IsWithin(joint.Node));

    /// <summary>How far round the nose there is nothing of what is worn.</summary>
    static float NoseShownBy(IObject worn) => worn switch { HeadWear => AroundNose, EyeWear => BetweenLenses, _ => 0 };

    /// <summary>In the drawer everybody is seen, or nobody could be chosen by their looks.</summary>
    void UpdateVisibility()
    {
        float step = inPalette ? 1 : Stage.TickSeconds / (Stage.Time < unseenUntil ? -Vanishing : Appearing);
        float next = Math.Clamp(presence + step, 0, 1);
        if (next != presence) ShowPresence(next);
    }

    void ShowPresence(float share)
    {
        // On the way out it wavers once, softly.
        float alpha = share - (share < presence ? Shimmer * MathF.Sin(MathF.Tau * (1 - share)) * MathF.Sin(MathF.PI * share) * 2 : 0);
        presence = share;
        foreach (var joint in Rig.Joints)
            joint.Node.Flourish.Alpha = keepsHatAndEyes && joint.Bone.Name is "headWear" or "rightEyeBall" or "leftEyeBall" or "eyeLid" ? 1
                : share == 0 ? 0
                : Math.Clamp(alpha, 0, 1);
    }
}
