namespace Wuvi.Characters.States;

/// <summary>Asleep in a bed, and touched along the lying body.</summary>
public sealed class CharacterStateSleep : CharacterState
{
    /// <summary>The pose in a bed that is seen from above, or stands.</summary>
    public const string Upright = "sleep-vertical";

    static readonly Vector2 LyingOffset = new(0.75f, 0), LyingSize = new(3.85f, 1.4f);

    public override string Pose => Bed?.isVertical == true ? Upright : Orientation;

    protected override Shape Box => Bed?.isVertical == true
        ? base.Box
        : Shape.Box(LyingOffset * (LiesRight ? 1 : -1) * character.Rig.Height, LyingSize * new Vector2(character.Rig.Height, 1));

    IEBed? Bed => character.currentBed;

    bool LiesRight => Bed?.rightOriented == true;

    string Orientation => LiesRight ? "sleep-right" : "sleep-left";

    public override void OnEnter(IState? prevState)
    {
        base.OnEnter(prevState);
        // Whoever was still growing, out of the drawer or a saucer, lies down at full size.
        character.LocalScale = Bed is { isVertical: true } upright ? new(upright.vertcalScale) : character.OwnSize;
    }

    public override void OnExit(IState? nextState)
    {
        character.LeaveBed();
        character.LocalScale = character.OwnSize;
    }

    public override JsonNode ToJSON()
    {
        var node = base.ToJSON();
        (node["bed"], node["orientation"]) = (Bed?.GetPrefabGuidForStaticObject() ?? "", Orientation);
        return node;
    }
}
