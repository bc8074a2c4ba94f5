using Wuvi.Characters;
using Wuvi.Kit.Toys;

namespace Wuvi.Worlds.Mall.SecondFloor;

/// <summary>After a number of landings the jumpers fly up to the ceiling, hang there for a while and come down on the floor.</summary>
public sealed class Trampolline_MSF : BouncingMat
{
    const int FewestLandings = 20, MostLandings = 30;
    const float RiseSpeed = 10, SecondsAtTop = 4.6f;

    /// <summary>The height that their heads reach.</summary>
    [Own] public Node Tarpos = null!;

    /// <summary>The clip that people play at the ceiling.</summary>
    public string clipAtTop = "Idle_Static";

    /// <summary>Heard when they fly off.</summary>
    [SoundKey] public string? Characterhitceiling;

    /// <summary>Ticks on the mat since the last one came, of all of them.</summary>
    int jumpCounter;

    public override void OnChildAttached(IEntity child)
    {
        base.OnChildAttached(child);
        jumpCounter = 0;
    }

    /// <summary>A landing lasts a few ticks, and every other one counts.</summary>
    protected override bool CountLanding(IObject jumper)
    {
        if (Stage.Frame % 2 == 0 || ++jumpCounter <= Stage.Random.Next(FewestLandings, MostLandings)) return false;
        Run(JumpOnHigher(jumper));
        return true;
    }

    /// <summary>Ends at once when a finger takes the jumper.</summary>
    Steps JumpOnHigher(Link<IObject> jumper)
    {
        iSystem.Audio.PlayOneShot(Characterhitceiling);
        (jumper.Value as CharacterBehaviour)?.animator.Restart(clipAtTop);
        // Something in its way may hold it back, such as a banner.
        for (float before = float.MinValue; Flying() is { } one && one.Top < Tarpos.Position.Y && one.Position.Y > before;)
        {
            before = one.Position.Y;
            one.Position += Vector3.UnitY * Math.Min(RiseSpeed * Stage.TickSeconds, Tarpos.Position.Y - one.Top);
            yield return Wait.Frame;
        }
        for (int left = Stage.TicksIn(SecondsAtTop); left > 0 && Flying() != null; left--) yield return Wait.Frame;
        if (Flying() is { } landing) this.LetFallBefore(landing);

        IObject? Flying() => jumper.Value is { } one && one.Parent == this ? one : null;
    }
}
