namespace Wuvi.Kit.Fishing;

/// <summary>Something on the bottom of a <see cref="Fishing_MiniGame"/>. The hook brings it up.</summary>
public sealed class Underwater_objects : IOSimple
{
    /// <summary>What the child gets for it.</summary>
    public Template instantiateObj = null!;

    /// <summary>Its game; left out, the scene's first.</summary>
    public Link<Fishing_MiniGame> miniGame;

    public override void Init()
    {
        base.Init();
        isStatic = true;
        if (miniGame.Value == null)
            miniGame = Node.GetAbove<Fishing_MiniGame>() ?? iSystem.Node.First<Fishing_MiniGame>(includeInactive: true);
    }

    /// <summary>It lies there in the next game.</summary>
    public void SetGame(Vector3 position)
    {
        LocalPosition = position.SetZ(LocalPosition.Z);
        _renderer!.Enabled = true;
    }

    /// <summary>A press on it is meant for the hook, which is to come there.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId) => null;

    public override bool Suits(IObject thing) => thing is Hook_MiniGame;

    public override bool Accepts(IObject thing) => true;

    protected override void Receive(IObject thing)
    {
        ((Hook_MiniGame)thing).ShowCatch(_renderer!.sprite);
        _renderer.Enabled = false;
        miniGame.Value?.CheckCaught(instantiateObj);
    }
}
