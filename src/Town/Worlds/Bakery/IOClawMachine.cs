using Wuvi.Kit.Machines;
using Wuvi.Kit.Machines.Vending;

namespace Wuvi.Worlds.Bakery;

/// <summary>
/// A claw over a heap of surprises. <see cref="IOClawController"/>s steer it, and wherever it goes down it brings something up, carries
/// that home and lets it fall into the tray. Each coin pays for one go.
/// </summary>
public sealed class IOClawMachine : IOTapTarget
{
    const float Depth = 0.74f, SecondsInHeap = 0.5f, SecondsAtHome = 0.5f, SecondsToFall = 2, SecondsOfLastClip = 0.5f;
    const float FromEdge = 0.7f, CrossingsPerSecond = 0.3f, SecondsBeforeMove = 1;

    /// <summary>What there is to win, by chance.</summary>
    public List<Template> objects = [];

    /// <summary>The claw, which goes to the side and down.</summary>
    [Own] public Node claw = null!;

    /// <summary>The claw's tips, under it: there it holds a prize by its top.</summary>
    [Own] public Node spawnPos = null!;

    /// <summary>Where a prize comes to lie, below the claw's home.</summary>
    [Own] public Node tray = null!;

    /// <summary>Plays "anim1" when a prize falls and "anim0" after it, and rests otherwise; left out, the one on its own node.</summary>
    [Own] public Animator? animator;

    /// <summary>What pays for it; left out, it is free.</summary>
    [Own] public IOCoinSlot? coin;

    /// <summary>Heard when the claw has found something, and when it lets that go.</summary>
    [SoundKey] public string? picksound, dropsound;

    /// <summary>Heard where "picksound" and "dropsound" are left out.</summary>
    [SoundKey] public string defaultPickSound = "Arcade_claw machine object pick up", defaultDropSound = "Arcade_claw machine object drop";

    TimedTask? grab;

    /// <summary>The claw's home, in the machine's space.</summary>
    public Vector3 clawStartPos { get; private set; }

    /// <summary>From the beginning of a grab until the claw is home again.</summary>
    public bool isClawing { get; private set; }

    List<IObject> Prizes => Node.GetAllBelow<IObject>(includeInactive: true)
        .FindAll(thing => thing.Parent == this && thing.PrefabGuid != "");

    public override void Init()
    {
        isStatic = true;
        clawStartPos = claw.LocalPosition;
        animator ??= Get<Animator>();
        animator?.Enabled = false;
    }

    /// <summary>One at a time: the next can begin when the prize lies in the tray and its coin is spent.</summary>
    public void GrabObject()
    {
        if (grab is not { IsRunning: true }) grab = Run(Grab());
    }

    /// <summary>Steers the claw for a button that is not moving it yet, after a moment.</summary>
    public void MoveClaw(bool left, IOClawController controller)
    {
        if (!isClawing && controller.Move == null) controller.Move = Run(MoveSoon(left));
    }

    /// <summary>Towards one side, as long as these steps run. From anywhere that takes the same time.</summary>
    public Steps MoveToEdge(bool left)
    {
        float edge = left ? Left + FromEdge : Right - FromEdge;
        const float Part = Stage.TickSeconds * CrossingsPerSecond;
        // In steps from where it is, for a second finger may be moving it the other way.
        float step = (edge - claw.Position.X) * Part;
        for (float part = 0; part < 1 && !isClawing && (left ? claw.Position.X > edge : claw.Position.X < edge); part += Part)
        {
            float next = claw.Position.X + step;
            claw.Position = claw.Position with { X = left ? Math.Max(edge, next) : Math.Min(edge, next) };
            yield return Wait.Frame;
        }
    }

    /// <summary>A prize on its way counts as won.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = node.WithName(this);
        node["children"] = Prizes.ToItems();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        foreach (var item in node.Items("children"))
        {
            iSystem.RestoreHeld(item, prize =>
            {
                prize.SetParent(this, tray);
                prize.Position = InTray(prize);
            });
        }
    }

    Steps MoveSoon(bool left)
    {
        yield return Wait.Seconds(SecondsBeforeMove);
        yield return Wait.For(MoveToEdge(left));
    }

    Steps Grab()
    {
        Link<IObject> prize = default;
        isClawing = true;
        try
        {
            yield return Wait.For(Lower(-Depth));
            yield return Wait.Seconds(SecondsInHeap);
            iSystem.Audio.PlayOneShot(picksound ?? defaultPickSound);
            if (objects.Count > 0) prize = PickPrize();
            yield return Wait.For(Lower(Depth));
            var start = claw.LocalPosition;
            yield return Wait.For(Tween(Stage.TickSeconds, part => claw.LocalPosition = Vector3.Lerp(start, clawStartPos, part)));
            yield return Wait.Seconds(SecondsAtHome);
            // What still lies in the tray makes room. What the child has taken out stays where that has put it.
            foreach (var earlier in Prizes)
                if (earlier != prize.Value) this.LetFallBefore(earlier);
            iSystem.Audio.PlayOneShot(dropsound ?? defaultDropSound);
        }
        finally
        {
            // Also when the machine is put away in the middle of it.
            isClawing = false;
            claw.LocalPosition = clawStartPos;
            if (prize.Value is { } won) LetGo(won);
        }
        animator?.Enabled = true;
        animator?.Play("anim1");
        yield return Wait.Seconds(SecondsToFall);
        coin?.GameOver();
        yield return Wait.Frame;
        animator?.Play("anim0");
        yield return Wait.Seconds(SecondsOfLastClip);
        animator?.Enabled = false;
    }

    Steps Lower(float way)
    {
        var start = claw.Position;
        return Tween(Stage.TickSeconds, part => claw.Position = start + part * way * Vector3.UnitY);
    }

    IObject PickPrize()
    {
        var prize = this.Produce(objects.GetRandomElement(), spawnPos.Position);
        prize.SetParent(this, spawnPos);
        prize.Position = prize.PositionAfterSettingTop(spawnPos.Position.Y).SetZ(spawnPos.Position.Z);
        prize.ToggleAllColliders(false);
        return prize;
    }

    void LetGo(IObject prize)
    {
        prize.SetParent(this, tray);
        prize.ToggleAllColliders(true);
        prize.MoveTo(InTray(prize), LerpFunction.GetGroundHitFunction());
    }

    Vector3 InTray(IObject prize) => prize.PositionAfterSettingBottom(tray.Position.Y) with { X = tray.Position.X, Z = tray.Position.Z };
}
