using Wuvi.Characters;

namespace Wuvi.Kit.Toys;

/// <summary>A blower: while it moves, it pushes every loose thing before it to the left. People and what they hold stay.</summary>
public sealed class MoveObjects : IOSimple
{
    const float Push = 0.25f;

    /// <summary>Where its wind is felt.</summary>
    [Own] public Collider areaCollider = null!;

    /// <summary>The wind that it blows.</summary>
    [Own] public Particles particles = null!;

    /// <summary>Heard as long as it is held.</summary>
    [SoundKey] public string? objSound;

    [Own] readonly List<Collider> results = [];

    public override void OnSelected()
    {
        particles.playing = true;
        iSystem.Audio.PlayInLoop(objSound);
        base.OnSelected();
    }

    public override void OnReleased()
    {
        particles.playing = false;
        iSystem.Audio.StopInLoopSound();
        base.OnReleased();
    }

    public override void OnMoved(Vector2 moveVector)
    {
        base.OnMoved(moveVector);
        if (!IsSelected || moveVector.LengthSquared() < 1e-6f) return;
        Stage.Colliders.Touching(areaCollider, results);
        foreach (var hit in results)
            if (iSystem.GetIEntityByInstanceId(hit.InstanceId) is IOSimple thing && CanBlow(thing)) Blow(thing);
        results.Clear();
    }

    bool CanBlow(IOSimple thing) => thing != this && thing is { isStatic: false, IsLoose: true, IsSelected: false, IsAway: false }
        && thing.Parent is null or IEGroundSurface && thing.Node.GetAbove<CharacterBehaviour>() == null;

    /// <summary>It settles when the wind has passed, so that it is heard to land once.</summary>
    void Blow(IOSimple thing)
    {
        if (thing.Parent != null) thing.SetParent(null);
        float least = OwnFloor.leftLimit - thing.FinalBox.Left;
        var slide = LerpFunction.GetSlideFunction();
        slide.OnFinish = Settle;
        thing.Position = thing.Position.SetX(Math.Max(least, thing.Position.X - Push));
        thing.MoveTo(thing.Position, slide);
    }

    /// <summary>What was blown off a table falls; on the floor nobody catches it in passing.</summary>
    void Settle(IObject thing)
    {
        if (OwnFloor.Bears(thing)) OwnFloor.BringIntoSight(thing);
        else thing.OnReleased();
    }
}
