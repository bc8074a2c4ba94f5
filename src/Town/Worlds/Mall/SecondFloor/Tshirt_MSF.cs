using Wuvi.Characters;
using Wuvi.Characters.Wearables;

namespace Wuvi.Worlds.Mall.SecondFloor;

/// <summary>A T-shirt of any bright colour. Another one that is dropped on it mixes a new colour, and comes back later.</summary>
public sealed class Tshirt_MSF : BodyWear
{
    const string ShirtDrawing = "clothes/top-plain#", FoldedTop = "clothes/top-plain-folded#top";
    const float LeastDifference = 0.12f;

    static readonly string[] Dyed = ["shirt", "RUHand", "LUHand"];

    /// <summary>Round the rainbow in the town's own colours: pure ones would glare among them.</summary>
    static readonly Tint[] Colours =
        [.. "#F26B5E #FF9A56 #FFC94D #C3C851 #7DBB55 #68BC9B #5FC0CF #57A5D3 #4F7FC0 #7A74C4 #A97BBE #D583B8".Split(' ')
            .Select(hex => Tint.Parse(hex)!.Value)];

    /// <summary>Heard when two become one.</summary>
    [SoundKey] public string? mergeSound;

    public Tint NewColor => Tint.Parse(CustomizedData.Text("folded")?.Split('@').Last() ?? "") ?? Tint.White;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.BODY_WEAR);
        if (!IsPainted) GenerateNewColor();
    }

    /// <summary>One that no T-shirt in the room has, nor anything like it.</summary>
    public void GenerateNewColor()
    {
        List<float> there =
            [.. iSystem.Node.GetAllBelow<Tshirt_MSF>().Where(shirt => shirt.IsPainted).Select(shirt => shirt.NewColor.ToHsv().Hue)];
        List<Tint> free = [.. Colours.Where(colour => there.TrueForAll(hue => Math.Abs(hue - colour.ToHsv().Hue) > LeastDifference))];
        Dye((free.Count > 0 ? free : [.. Colours]).GetRandomElement());
    }

    public override void AddTo(Needs needs)
    {
        base.AddTo(needs);
        foreach (string sprite in Colours.SelectMany(SpritesIn)) needs.AddByGuid(sprite);
    }

    public override Aim Aim => Aim.At;

    public override bool Suits(IObject thing) => thing is Tshirt_MSF;

    /// <summary>Only the child mixes them: one that comes back by itself hangs there again.</summary>
    public override bool Accepts(IObject thing) => thing.HeldAt != null && !IsAway;

    protected override void Receive(IObject thing)
    {
        var other = (Tshirt_MSF)thing;
        iSystem.Audio.PlayOneShot(mergeSound);
        GenerateNewColor();
        Squash(2);
        other.SetParent(null);
        other.DumpGoal = MainCollider.Bounds.Centre;
        other.Run(other.DumpAnimation());
    }

    /// <summary>What people wear is remembered by its record, of which there is one for each colour.</summary>
    public override void SetParent(IEntity? newParent, Node? parentTransform = null)
    {
        base.SetParent(newParent, parentTransform);
        if (newParent is CharacterBehaviour && CustomAssetManager.IsFree(CustomizedGuid)) CustomAssetManager.SaveCustomizable(this);
    }

    [Saved("colour")]
    Tint Colour
    {
        get => NewColor;
        set => Dye(value);
    }

    void Dye(Tint colour)
    {
        foreach (var (piece, sprite) in Dyed.Append("folded").Zip(SpritesIn(colour))) UpdateSprite(piece, sprite);
        SetCustomizableData($"{CustomAssetManager.BodyWearFolder}t-shirt-{colour.ToHex()}", CustomizedData);
        Redress();
    }

    /// <summary>Of each piece, and last of the shirt that lies about.</summary>
    static IEnumerable<string> SpritesIn(Tint colour) =>
        Dyed.Select(piece => ShirtDrawing + piece).Append(FoldedTop).Select(sprite => $"{sprite}@{colour.ToHex()}");
}
