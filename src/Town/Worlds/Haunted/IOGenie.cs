using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Haunted;

/// <summary>
/// A lamp full of ghosts. Each tap plays its next clip, "anim0" and so on, and at the last one of the ghosts hands out a gift.
/// </summary>
public sealed class IOGenie : IOTapTarget
{
    const float BeforeGift = 0.9f, InGhostsHands = 0.8f;

    /// <summary>What the child may get, by chance.</summary>
    public List<Template> giftObjList = [];

    /// <summary>Who may hand it out. The gift moves along with that ghost for a moment.</summary>
    [Own] public List<Node> GhostList = [];

    /// <summary>How many clips it has.</summary>
    public int totalStates;

    int currentState;
    [Own] Animator? anim;

    public override void Init()
    {
        base.Init();
        anim = Get<Animator>();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        UpdateState();
        currentState++;
        return true;
    }

    public void UpdateState()
    {
        if (totalStates > 0) currentState %= totalStates;
        anim?.Restart($"anim{currentState}");
        if (currentState + 1 == totalStates && GhostList.Count > 0 && giftObjList.Count > 0) Run(GiveGift());
    }

    protected override void Check(SettingsCheck check)
    {
        if (Get<Animator>() is not { } player) check.Mistake(nameof(totalStates), "nothing shows its states: give it \"clips\"");
        else
            for (int state = 0; state < totalStates; state++) check.NeedsClip(nameof(totalStates), player, $"anim{state}");
    }

    /// <summary>A finger that is quick enough takes it out of the ghost's hands.</summary>
    Steps GiveGift()
    {
        yield return Wait.Seconds(BeforeGift);
        var ghost = GhostList.GetRandomElement();
        var made = this.ProduceFresh(giftObjList.GetRandomElement(), ghost.Position);
        made.Squash(-3);
        Link<IObject> gift = made;
        for (int left = Stage.TicksIn(InGhostsHands); left > 0; left--)
        {
            if (gift.Value is not { IsSelected: false, Parent: null } held) yield break;
            held.Position = new(ghost.Position.AsVector2() + ghost.Pose.Move, Position.Z - 1);
            yield return Wait.Frame;
        }
        if (gift.Value is { IsSelected: false, Parent: null } given) this.LetFallBefore(given);
    }
}
