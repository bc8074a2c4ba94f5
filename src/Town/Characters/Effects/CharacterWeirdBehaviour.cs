using Wuvi.Characters.Carriers;
using Wuvi.Characters.States;

namespace Wuvi.Characters.Effects;

/// <summary>
/// The odd things that happen to a body. Each part has one task, which a new wish replaces; given a time, it goes back by itself.
/// Sizes and transparency are never saved, and end when the person leaves the picture.
/// </summary>
public sealed class CharacterWeirdBehaviour : Component, IUpdates
{
    /// <summary>Stands for the whole figure among the bones.</summary>
    public const string Root = "root";

    public static readonly string[] Eyes = ["rightEyeBall", "leftEyeBall", "eyeLid"], Nose = ["nose"];

    const string Place = "place", Alpha = "alpha";
    const float Fading = 0.1f;

    static readonly string[] Arms = ["RUHand", "RLHand", "RFist", "RGlove", "LUHand", "LLHand", "LFist", "LGlove"];
    static readonly string[] Legs = [.. Figure.LegBones, .. Figure.TailBones];

    readonly Dictionary<string, TimedTask> tasks = [];
    Vector2 wholeSize = Vector2.One;
    float legLength;

    [field: Own] CharacterBehaviour character => field ??= Get<CharacterBehaviour>()!;

    Figure Rig => character.Rig;

    public void ScaleHead(float x, float y, float backToNormalTime) => ScaleAnyTransform(["head"], x, y, backToNormalTime);

    public void ScaleMouth(float x, float y, float backToNormalTime) => ScaleAnyTransform(["mouth"], x, y, backToNormalTime);

    public void ScaleHands(float x, float y, float backToNormalTime) => ScaleAnyTransform(Arms, x, y, backToNormalTime);

    public void ScaleLegs(float x, float y, float backToNormalTime) => ScaleAnyTransform(Legs, x, y, backToNormalTime);

    public void ScaleAnyTransform(string[] bones, float x, float y, float backToNormalTime)
    {
        foreach (string bone in bones)
            Start(bone, ThereAndBack(size => Swell(bone, size), new Vector2(x, y), Vector2.One, backToNormalTime));
    }

    /// <summary>With its boxes, as one who is far away. A holder that resizes it meanwhile takes over.</summary>
    public void ScaleEntireCharacter(float x, float y, float backToNormalTime) =>
        Start(Place, ThereAndBack(Resize, new Vector2(x, y), Vector2.One, backToNormalTime));

    public void TransparentCharacter(float alphaValue, float backToNormalTime) =>
        Start(Alpha, ThereAndBack(Fade, alphaValue, 1, backToNormalTime));

    public void ChangeHairColor(Tint colour, string animName)
    {
        character.skinData.hairHandler.SetHairColor(colour);
        if (character.IsIdle) character.SetCharacterAnimation(animName, 2);
    }

    public void ChangeSkinTexture(Sprite? texture) => character.skinData.bodyColorHandler.ChangeSkinTexture(texture);

    public void ChangeToDefault() => ChangeSkinTexture(null);

    /// <summary>Every part that was changed takes this size, all of it can be seen again, and the skin takes its own colour.</summary>
    public void BackToNormal(float x = 1, float y = 1, float backToNormalTime = 0)
    {
        ScaleAnyTransform([.. tasks.Keys.Except([Place, Alpha])], x, y, backToNormalTime);
        TransparentCharacter(1, backToNormalTime);
        character.ChangeSkinColorToOriginal();
    }

    /// <summary>Long legs still end on the floor, a giant still sits on the seat, and everybody fits a bed, a balloon and a saucer.</summary>
    public void Update()
    {
        if (tasks.Count == 0) return;
        if (legLength == 0) legLength = Rig.PlaceIn("_stand", "hips", Rig["hips"].Bone.Pivot).Y;
        bool isFitted = character.currentBed != null || character.Parent is IOFloatingObject or IOUFO;
        Rig.Swell = isFitted ? Vector2.One : wholeSize;
        Rig.Lift = isFitted ? 0
            : character.State.Name == CharacterState.SIT ? (1 - wholeSize.Y) * Get<RestPoint>()!.restPoint.Y
            : (Rig[Legs[0]].Swell.Y - 1) * legLength * wholeSize.Y;
    }

    protected override void OnDisable()
    {
        if (tasks.Count == 0) return;
        foreach (var joint in Rig.Joints.Where(joint => tasks.ContainsKey(joint.Bone.Name))) joint.Swell = Vector2.One;
        (Rig.Swell, wholeSize, Rig.Lift, Rig.Node.Pose.Alpha) = (Vector2.One, Vector2.One, 0, 1);
        tasks.Clear();
    }

    static Steps ThereAndBack<T>(Func<T, Steps> change, T wanted, T normal, float backToNormalTime)
    {
        yield return Wait.For(change(wanted));
        if (backToNormalTime <= 0) yield break;
        yield return Wait.Seconds(backToNormalTime);
        yield return Wait.For(change(normal));
    }

    void Start(string part, Steps steps)
    {
        tasks.GetValueOrDefault(part)?.Stop();
        tasks[part] = Run(steps);
    }

    Steps Swell(string bone, Vector2 to)
    {
        var from = bone == Root ? wholeSize : Rig[bone].Swell;
        return IObject.Tween(Stage.TickSeconds, progress =>
        {
            var size = Vector2.Lerp(from, to, progress == 1 ? 1 : Easing.At(Ease.EaseOutBack, progress));
            if (bone == Root) wholeSize = size;
            else Rig[bone].Swell = size;
        });
    }

    Steps Resize(Vector2 to)
    {
        character.LocalScaleLerped = new Vector2(MathF.CopySign(to.X, character.LocalScale.X), to.Y) * character.OwnSize;
        yield break;
    }

    Steps Fade(float to)
    {
        float from = Rig.Node.Pose.Alpha;
        return IObject.Tween(Fading, progress => Rig.Node.Pose.Alpha = float.Lerp(from, to, progress));
    }
}
