using Wuvi.Characters.Skin;

namespace Wuvi.Characters.Wearables.Heads;

/// <summary>A helmet or a wig: once it sits on the head, the hair shrinks away into it. A headscarf stays on.</summary>
public sealed class Helmet : HeadWear
{
    const float Settling = 0.3f, ShrinkSpeed = 10, LeastHair = 0.5f, Scalp = 3.8f;

    /// <summary>In a hair sprite's own space. Only a headscarf covers it.</summary>
    static readonly Vector2 Throat = new(0, 2.2f);

    double shrinksFrom;

    protected override int Kind => ID.HELMET;

    public override void OnPutOn(CharacterBehaviour person, bool atOnce)
    {
        shrinksFrom = atOnce ? double.NegativeInfinity : Stage.Time + Settling;
        base.OnPutOn(person, atOnce);
    }

    protected override void FitHair(Figure rig)
    {
        if (rig["hairWear"].Skin.sprite?.HasInkAt(Throat) == true)
        {
            base.FitHair(rig);
            return;
        }
        float size = (float)Math.Exp(-ShrinkSpeed * Math.Max(0, Stage.Time - shrinksFrom));
        foreach (string bone in HairHandler.Bones)
        {
            Stretch(rig[bone].Skin, new(size), about: Scalp);
            rig[bone].Skin.Node.Flourish.Alpha = size > LeastHair ? 1 : 0;
        }
    }
}
