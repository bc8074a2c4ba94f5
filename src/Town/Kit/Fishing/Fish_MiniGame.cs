using Wuvi.Kit.Pets;

namespace Wuvi.Kit.Fishing;

/// <summary>
/// A fish that swims to and fro in a <see cref="Fishing_MiniGame"/> until the hook is let go on it. It is drawn facing left.
/// </summary>
public sealed class Fish_MiniGame : IOSimple
{
    /// <summary>How far from the middle of the water it turns.</summary>
    const float EndOfLane = 4.5f;

    /// <summary>What the child gets for it.</summary>
    public Template instantiateObj = null!;

    /// <summary>Its least and its greatest speed, as the way of one tick in world units.</summary>
    public Vector2 speeds = new(0.03f, 0.05f);

    Vector3 initPos;
    float velocity;
    int multiplier;
    Link<Fishing_MiniGame> miniGame;
    TimedTask? swimming;

    SpriteRenderer sprite => _renderer!;

    public override void Init()
    {
        base.Init();
        (id, isStatic, initPos) = (ID.FISH_MINI, true, LocalPosition);
        onReleaseFilter.Reset();
        SetGame();
    }

    /// <summary>Puts the fish where it was drawn, with a way and a speed of its own.</summary>
    public void SetGame()
    {
        LocalPosition = initPos;
        (multiplier, velocity) = (Stage.Random.Next(2) * 2 - 1, Stage.RandomBetween(speeds.X, speeds.Y));
        Node.LocalScale = new(-multiplier, 1);
        sprite.Enabled = true;
    }

    public void StartGame(Fishing_MiniGame game)
    {
        miniGame = game;
        SetGame();
        RunAnew(ref swimming, Swim());
    }

    /// <summary>A press on it is meant for the hook, which is to come there.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override bool Suits(IObject thing) => thing is Hook_MiniGame;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing)
    {
        swimming?.Stop();
        ((Hook_MiniGame)thing).ShowCatch(sprite.sprite);
        sprite.Enabled = false;
        miniGame.Value?.CheckCaught(instantiateObj);
    }

    Steps Swim()
    {
        while (true)
        {
            yield return Wait.Frame;
            LocalPosition += velocity * multiplier * Vector3.UnitX;
            if (Math.Abs(LocalPosition.X) > EndOfLane) multiplier = -Math.Sign(LocalPosition.X);
            IOFishes.TurnTowards(Node, -multiplier);
        }
    }
}
