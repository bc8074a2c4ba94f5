using Wuvi.Characters;
using Wuvi.Characters.Effects;
using Wuvi.Characters.Wearables.Eyes;

namespace Wuvi.Worlds.Clinic;

/// <summary>
/// The mark before the eye chart. For whoever is put there the chart goes out of focus. Each pair of glasses and each lens that they get
/// there helps a little, and they cheer when they see it well.
/// </summary>
public sealed class EyeSectionBlur : IOTapTarget
{
    const float PersonWidth = 1.3f, Cheering = 2.4f;

    /// <summary>The eye chart that goes out of focus.</summary>
    public Link<Blur> blur;

    /// <summary>Where the feet go; a third number is the depth.</summary>
    [Place] public Vector3 standingpos;

    readonly Links<IOSimple> worn = new();

    public override void Init()
    {
        (id, isStatic) = (ID.XRAY, true);
        blur.Value?.Sharpened += Cheer;
    }

    public override bool Suits(IObject thing) => thing is CharacterBehaviour;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing)
    {
        var someone = (CharacterBehaviour)thing;
        var mark = Node.ToWorld(standingpos);
        // Whoever stands there already is not hidden.
        float x = ((float[])[0, -PersonWidth, PersonWidth]).Select(aside => mark.X + aside).FirstOrDefault(IsFree, mark.X);
        someone.MoveTo(someone.PositionAfterSettingBottom(mark.Y).SetX(x).SetZ(mark.Z));
        blur.Value?.StartGame();

        bool IsFree(float x) => !iSystem.Node.All<CharacterBehaviour>().Any(other => other != someone && StandsAt(other, x));
    }

    public override void IUpdate()
    {
        base.IUpdate();
        foreach (var glasses in iSystem.Node.All<EyeWear>()) LookThrough(glasses);
        foreach (var lens in iSystem.Node.All<IOLens>()) LookThrough(lens);
    }

    void LookThrough(IOSimple glass)
    {
        if (glass.IsOnlyTouched) return;
        bool isNew = !worn.Remove(glass);
        if (WearerOf(glass) is not { } wearer) return;
        worn.Add(glass);
        if (isNew && IsOnMark(wearer)) blur.Value?.Help();
    }

    static CharacterBehaviour? WearerOf(IOSimple glass) => (glass.Parent is EyeWear frame ? frame : glass).Parent as CharacterBehaviour;

    bool IsOnMark(CharacterBehaviour someone) => !someone.IsSelected
        && (StandsAt(someone, MarkX) || StandsAt(someone, MarkX - PersonWidth) || StandsAt(someone, MarkX + PersonWidth));

    float MarkX => Node.ToWorld(standingpos).X;

    /// <summary>Or is on her way there.</summary>
    bool StandsAt(CharacterBehaviour someone, float x) => Neighbour.AtRest(someone) is var place
        && Math.Abs(place.Centre.X - x) < PersonWidth / 2 && Math.Abs(place.Bottom - Node.ToWorld(standingpos).Y) < PersonWidth / 2;

    void Cheer()
    {
        PlaySound("correct");
        foreach (var someone in iSystem.Node.All<CharacterBehaviour>())
        {
            if (!IsOnMark(someone)) continue;
            someone.SetCharacterAnimation("happy_pose", Cheering);
            someone.ShowEmotions(Emoji.Happy);
        }
    }
}
