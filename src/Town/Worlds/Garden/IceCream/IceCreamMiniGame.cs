using Wuvi.Kit.Machines;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Garden.IceCream;

/// <summary>An ice-cream cart. A tap opens its counter, and what is scooped there comes onto its stand.</summary>
public sealed class IceCreamMiniGame : IOTapTarget
{
    const float SecondsOfPuff = 0.15f, SecondsUntilMade = 3;
    const int PuffSize = 12;

    /// <summary>The counter, a <see cref="GamePanel"/> with a scoop and a cone.</summary>
    public Link<Node> miniGameTransform;

    /// <summary>The ice cream that is made at the cart.</summary>
    public Template iceCream = null!;

    /// <summary>Where it is put.</summary>
    public Link<Stand_IceCream> standIceCream;

    /// <summary>The puff out of which it comes.</summary>
    [Own] public Particles poof = null!;

    bool isMakingICeCream;
    TimedTask? waiting;

    /// <summary>Whoever closes the window before the cone is served finds it on the stand.</summary>
    public override bool IsAtRest => base.IsAtRest && !isMakingICeCream
        && !(Stage.IsHurrying && waiting is { IsRunning: true } && cone.ScoopCount > 0);

    GamePanel? Panel => miniGameTransform.Value?.Get<GamePanel>();

    Scoop_IceCream scoop => miniGameTransform.Value!.GetBelow<Scoop_IceCream>(includeInactive: true)!;

    Cone_IceCream cone => miniGameTransform.Value!.GetBelow<Cone_IceCream>(includeInactive: true)!;

    public override void Init()
    {
        base.Init();
        if (Panel is not { } panel) return;
        scoop.OnScoopReleased += CreateIceCream;
        // Scoops may lie on the cone since the counter was last put away.
        panel.Opening += () => scoop.currentstackno = cone.ScoopCount;
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (isMakingICeCream || Panel is not { IsMoving: false } panel) return false;
        panel.Toggle();
        return true;
    }

    /// <summary>The counter leaves, and nothing is made.</summary>
    public void CancelGame() => Panel?.Close();

    /// <summary>The scoop has been let go.</summary>
    public void CreateIceCream()
    {
        if (isMakingICeCream) return;
        RunAnew(ref waiting, WaitForMoreScoops());
    }

    /// <summary>A full scoop is still to be given to the cone. Whoever closes the counter need not wait.</summary>
    Steps WaitForMoreScoops()
    {
        for (int ticks = Stage.TicksIn(SecondsUntilMade); ticks > 0 && Panel!.IsOpen && !Stage.IsHurrying;)
        {
            yield return Wait.Frame;
            if (scoop.IsSelected) yield break;
            if (!scoop.IsFull) ticks--;
        }
        if (cone.ScoopCount > 0 || !scoop.IsFull) Run(ShowIceCreamOnCreation());
    }

    Steps ShowIceCreamOnCreation()
    {
        isMakingICeCream = true;
        try
        {
            Panel!.Close();
            yield return Wait.Until(() => Panel is not { Openness: > 0 });
            List<int> flavours = [.. cone.addedFlavours];
            cone.ResetFlavours();
            poof.Burst(PuffSize);
            yield return Wait.Seconds(SecondsOfPuff);
            Link<ScoopedIceCream> made = (ScoopedIceCream)this.Produce(iceCream, (standIceCream.Value ?? (IObject)this).Position);
            bool hasPlace = standIceCream.Value?.OnHandleInteractee(made.Value!) == true;
            foreach (int flavour in flavours)
            {
                made.Value?.AddLayer(flavour);
                yield return Wait.Frame;
            }
            if (!hasPlace && made.Value is { } free) this.LetFallBefore(free);
        }
        finally
        {
            isMakingICeCream = false;
        }
    }
}
