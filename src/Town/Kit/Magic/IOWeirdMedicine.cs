using Wuvi.Characters;
using Wuvi.Characters.Effects;
using Wuvi.Characters.Parts;
using Wuvi.Kit.Food;

namespace Wuvi.Kit.Magic;

public enum WeirdEffect
{
    None, BigHead, SeeThrough, BigEyes, BigHands, BigLegs, BigNose, BigMouth, SmallHands, SmallLegs, SkinColor, Giant, SmallHead, BigLimbs,
    BigColoredLimbs,
}

/// <summary>A magic sweet: for two minutes the eater has a big head, or short legs, or is a ghost.</summary>
public class IOWeirdMedicine : IOMouthful, ITablet
{
    const float Small = 0.5f, Seconds = 120, SmallHeadSeconds = 15, Ghostly = 0.7f;

    /// <summary>It undoes what the others did.</summary>
    public bool isNormalTablet;

    /// <summary>Each time, one of the effects up to "Giant" is drawn by lot.</summary>
    public bool assignRandomBehaviour;

    /// <summary>The skin's colour, for the effects that change it.</summary>
    public Tint magicalColor = Tint.White;

    /// <summary>What the sweet does to its eater.</summary>
    public WeirdEffect keyValue;

    /// <summary>How large it makes a part. A thin nose needs more than a head.</summary>
    public float size = 1.5f;

    /// <summary>White layers that have the colour which it gives.</summary>
    [Own] public List<SpriteRenderer> coloured = [];

    Link<CharacterBehaviour> character;
    bool isMixed;

    public override void Init()
    {
        base.Init();
        id = ID.TABLET;
        foreach (var layer in coloured) layer.tint = magicalColor;
    }

    /// <summary>For machines that mix it: from now on it gives that colour, and shows it.</summary>
    public void Colour(Tint colour)
    {
        (magicalColor, isMixed) = (colour, true);
        foreach (var layer in coloured) layer.tint = colour;
    }

    [Saved("magicalColor", OnlyIfSet = true)]
    Tint? MixedColour
    {
        get => isMixed ? magicalColor : null;
        set => Colour(value!.Value);
    }

    public virtual bool TabletEffect(CharacterBehaviour character, bool isNormalBehaviour)
    {
        this.character = character;
        bool isNormal = isNormalTablet ? BackTONormal(1, 1, 0) : WeirdTabletBehaviour(size, size, Seconds);
        character.ShowEmotions(isNormalTablet ? Emoji.Happy : Emoji.Yummy);
        PlaySound("magical");
        return isNormal;
    }

    /// <summary>
    /// Does to the last eater what this one does, for so many seconds; a colour stays. Answers false: that is not normal.
    /// </summary>
    public bool WeirdTabletBehaviour(float x, float y, float t)
    {
        if (assignRandomBehaviour) keyValue = (WeirdEffect)Stage.Random.Next((int)WeirdEffect.BigHead, (int)WeirdEffect.Giant + 1);
        if (character.Value?.weirdBehaviour is not { } body) return false;
        switch (keyValue)
        {
            case WeirdEffect.BigHead: body.ScaleHead(x, y, t); break;
            case WeirdEffect.SmallHead: body.ScaleHead(Small, Small, SmallHeadSeconds); break;
            case WeirdEffect.SeeThrough: body.TransparentCharacter(Ghostly, t); break;
            case WeirdEffect.BigEyes: body.ScaleAnyTransform(CharacterWeirdBehaviour.Eyes, x, y, t); break;
            case WeirdEffect.BigNose: body.ScaleAnyTransform(CharacterWeirdBehaviour.Nose, x, y, t); break;
            case WeirdEffect.BigMouth: body.ScaleMouth(x, y, t); break;
            case WeirdEffect.BigHands: body.ScaleHands(x, y, t); break;
            case WeirdEffect.SmallHands: body.ScaleHands(x - 1, y - 1, t); break;
            case WeirdEffect.BigLegs: body.ScaleLegs(x, y, t); break;
            case WeirdEffect.SmallLegs: body.ScaleLegs(x - 1, y - 1, t); break;
            case WeirdEffect.Giant: body.ScaleAnyTransform([CharacterWeirdBehaviour.Root], x, y, t); break;
            case WeirdEffect.BigLimbs or WeirdEffect.BigColoredLimbs:
                body.ScaleHands(x, y, t);
                body.ScaleLegs(x, y, t);
                break;
        }
        if (keyValue is WeirdEffect.SkinColor or WeirdEffect.BigColoredLimbs) character.Value.ChangeSkinColor(magicalColor);
        return false;
    }

    /// <summary>
    /// Brings each part of the last eater that is odd to this size, usually 1, and gives the skin its own colour. Answers true.
    /// </summary>
    public bool BackTONormal(float x, float y, float t)
    {
        character.Value?.weirdBehaviour.BackToNormal(x, y, t);
        return true;
    }
}
