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
    const float Big = 1.5f, Small = 0.5f, Seconds = 120, SmallHeadSeconds = 15, Ghostly = 0.7f;

    /// <summary>It undoes what the others did.</summary>
    public bool isNormalTablet;

    /// <summary>Each time, one of the effects up to "Giant" is drawn by lot.</summary>
    public bool assignRandomBehaviour;

    /// <summary>The skin's colour, for the effects that change it.</summary>
    public Tint magicalColor = Tint.White;

    /// <summary>What it does.</summary>
    public WeirdEffect keyValue;

    public override void Init()
    {
        base.Init();
        id = ID.TABLET;
    }

    public bool TabletEffect(CharacterBehaviour character, bool isNormalBehaviour)
    {
        if (assignRandomBehaviour) keyValue = (WeirdEffect)Stage.Random.Next((int)WeirdEffect.BigHead, (int)WeirdEffect.Giant + 1);
        if (isNormalTablet) character.weirdBehaviour.BackToNormal();
        else WeirdTabletBehaviour(character);
        character.ShowEmotions(isNormalTablet ? Emoji.Happy : Emoji.Yummy);
        PlaySound("magical");
        return isNormalTablet;
    }

    void WeirdTabletBehaviour(CharacterBehaviour character)
    {
        var body = character.weirdBehaviour;
        switch (keyValue)
        {
            case WeirdEffect.BigHead: body.ScaleHead(Big, Big, Seconds); break;
            case WeirdEffect.SmallHead: body.ScaleHead(Small, Small, SmallHeadSeconds); break;
            case WeirdEffect.SeeThrough: body.TransparentCharacter(Ghostly, Seconds); break;
            case WeirdEffect.BigEyes: body.ScaleAnyTransform(CharacterWeirdBehaviour.Eyes, Big, Big, Seconds); break;
            case WeirdEffect.BigNose: body.ScaleAnyTransform(CharacterWeirdBehaviour.Nose, Big, Big, Seconds); break;
            case WeirdEffect.BigMouth: body.ScaleMouth(Big, Big, Seconds); break;
            case WeirdEffect.BigHands: body.ScaleHands(Big, Big, Seconds); break;
            case WeirdEffect.SmallHands: body.ScaleHands(Small, Small, Seconds); break;
            case WeirdEffect.BigLegs: body.ScaleLegs(Big, Big, Seconds); break;
            case WeirdEffect.SmallLegs: body.ScaleLegs(Small, Small, Seconds); break;
            case WeirdEffect.Giant: body.ScaleAnyTransform([CharacterWeirdBehaviour.Root], Big, Big, Seconds); break;
            case WeirdEffect.BigLimbs or WeirdEffect.BigColoredLimbs:
                body.ScaleHands(Big, Big, Seconds);
                body.ScaleLegs(Big, Big, Seconds);
                break;
        }
        if (keyValue is WeirdEffect.SkinColor or WeirdEffect.BigColoredLimbs) character.ChangeSkinColor(magicalColor);
    }
}
