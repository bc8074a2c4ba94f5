using Wuvi.Characters.Parts;

namespace Wuvi.Worlds.Fairies;

/// <summary>
/// A magic wand, which keeps the head and body that it was made with. At a tap, or taken into a hand, it scatters small heads like its own,
/// and everything near it starts up.
/// </summary>
public sealed class FairyWand : IOSimple, IActsInHand
{
    const int Sparks = 9;
    const float Reach = 3.5f;

    /// <summary>Show the head and the body of the wand.</summary>
    [Own] public SpriteRenderer Head = null!, Body = null!;

    /// <summary>What it scatters; the picture is that of its head.</summary>
    [Own] public Particles sparks = null!;

    public override void Init()
    {
        base.Init();
        id = ID.FAIRY_WAND;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Enchant();
        return true;
    }

    /// <summary>As soon as it is upright in the fist.</summary>
    public void OnTaken(CharacterHand hand)
    {
        if (!iSystem.IsRestoring) LateExec(Enchant, Wait.Seconds(0.25f));
    }

    public void OnLeft(CharacterHand hand) { }

    [Saved("head")]
    Sprite? HeadLook
    {
        get => Head.sprite;
        set => Head.sprite = value;
    }

    [Saved("body")]
    Sprite? BodyLook
    {
        get => Body.sprite;
        set => Body.sprite = value;
    }

    void Enchant()
    {
        sparks.sprite = Head.sprite;
        sparks.Burst(Sparks);
        PlaySound("wand-sings");
        foreach (var thing in iSystem.Things)
            if (Vector2.Distance(thing.MainCollider.Bounds.Centre, MainCollider.Bounds.Centre) < Reach) thing.Squash(-3);
    }
}
