namespace Wuvi.Worlds.Hotel.Corridor;

/// <summary>
/// Half a toy. The other half, put to it, makes it whole: then both go in, and a prize comes down before it, once and for all.
/// </summary>
public sealed class IOMissingObjectHC : IOTapTarget
{
    /// <summary>The half of the toy that is there from the start.</summary>
    [Own] public Node otherHalf = null!;

    /// <summary>Where the missing piece goes.</summary>
    [Own] public Node puzzlePiecePosition = null!;

    /// <summary>What comes of it.</summary>
    public Template prize = null!;

    /// <summary>Heard when the toy is whole.</summary>
    [SoundKey] public string? completionSound;

    /// <summary>For how long the whole toy is seen, and how long after that the prize comes.</summary>
    public float secondsWhole = 0.15f, secondsToPrize = 0.2f;

    /// <summary>The hand that does it, in the clip "anim1"; it rests in "anim0". At a tap it plays "wave", if it has that.</summary>
    [Own] Animator? handAnimation;

    Link<IObject> piece;

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        (id, isStatic, handAnimation) = (ID.PUZZLESLOT, true, Get<Animator>());
    }

    /// <summary>Pieces of other puzzles have the same kind, and fall like any toy.</summary>
    public override bool Suits(IObject thing) => thing is IOToyPieceHC;

    public override bool Accepts(IObject thing) => piece.Value == null && otherHalf.ActiveSelf;

    /// <summary>A finger only shakes it: something is missing. The hand waves.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (piece.Value != null) return true;
        if (otherHalf.ActiveSelf) otherHalf.SayNo();
        handAnimation?.RestartIfItHas("wave");
        return true;
    }

    protected override void Receive(IObject thing)
    {
        piece = thing;
        Run(Complete(thing));
    }

    [Saved("whole")]
    bool IsWhole
    {
        get => !otherHalf.ActiveSelf || piece.Value != null;
        set => otherHalf.SetActive(!value);
    }

    Steps Complete(IObject missing)
    {
        // Whoever leaves the room in the middle finds the prize there.
        iSystem.Ledger.UsedUp(missing);
        var whole = iSystem.Make(prize.Get<IObject>()!, puzzlePiecePosition.Position);
        whole.Node.Visible = false;
        missing.SetParent(this, puzzlePiecePosition);
        (missing.LocalRotation, missing.TouchCollider.Enabled) = (0, false);
        missing.MoveTo(Vector3.Zero, new LerpFunction(Easing.Linear, 2 * Stage.TickSeconds), isLocal: true);
        handAnimation?.Play("anim1");
        yield return Wait.Seconds(secondsWhole);
        handAnimation?.Play("anim0");
        yield return Wait.Seconds(secondsToPrize);
        missing.DestroySceneObject();
        otherHalf.SetActive(false);
        whole.Node.Visible = true;
        this.LetFallBefore(whole);
        iSystem.Audio.PlayOneShot(completionSound);
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(handAnimation), Get<Animator>(), "anim0", "anim1");
    }
}
