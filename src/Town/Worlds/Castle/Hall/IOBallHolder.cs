using Wuvi.Kit.Holders;

namespace Wuvi.Worlds.Castle.Hall;

/// <summary>A place on the wall for the balloon with its number.</summary>
public sealed class IOBallHolder : IOBallStand
{
    /// <summary>The row that it belongs to; left out, the one that it is a part of.</summary>
    public Link<IOBallHolderManager> _ballHolderManager;

    /// <summary>The number that it wants.</summary>
    public int ballHolderNumber;

    /// <summary>Heard when it has taken something.</summary>
    [SoundKey] public string? ballPlacedSounds;

    Link<IObject> held;

    /// <summary>It holds the balloon with its own number.</summary>
    public bool IsRight => held.Value is Ballon balloon && balloon.ballNumber == ballHolderNumber;

    public override void Init()
    {
        if (_ballHolderManager.Value == null) _ballHolderManager = Node.GetAbove<IOBallHolderManager>();
        base.Init();
    }

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        held = thing;
        iSystem.Audio.PlayOneShot(ballPlacedSounds);
        _ballHolderManager.Value?.CheckAllBallPlaced();
    }

    public override void OnChildRemoved(IEntity leaver)
    {
        base.OnChildRemoved(leaver);
        if (leaver == held.Value) held = null;
        _ballHolderManager.Value?.CheckAllBallPlaced();
    }
}
