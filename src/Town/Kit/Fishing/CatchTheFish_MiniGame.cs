using Wuvi.Kit.Machines;
using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Fishing;

/// <summary>A fishing place with a rod. A tap opens its game, and every catch hangs from the rod until somebody takes it.</summary>
public sealed class CatchTheFish_MiniGame : IOTapTarget
{
    const int MostOnHook = 5;
    const float Nearer = 0.5f;

    /// <summary>How the catches hang beside each other, in degrees.</summary>
    static readonly float[] Sways = [0, 32, -32, 64, -64];

    /// <summary>The game, a <see cref="GamePanel"/> with a <see cref="Fishing_MiniGame"/> beside it.</summary>
    public Link<Fishing_MiniGame> mainPanel;

    /// <summary>The rod's hook, from which a catch hangs.</summary>
    [Own] public Node rodhook = null!;

    /// <summary>The last catch.</summary>
    Link<IObject> fish;

    GamePanel? Panel => mainPanel.Value?.Get<GamePanel>();

    public override void Init()
    {
        base.Init();
        if (mainPanel.Value is not { } game || Panel is not { } panel) return;
        game.InitGame(this);
        panel.Opening += game.AllOff;
        panel.Opened += () =>
        {
            game.AllOn();
            game.SetGame();
        };
        panel.Closing += () =>
        {
            game.Land();
            game.AllOff();
        };
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Panel?.Open();
        return true;
    }

    /// <summary>The catch hangs from the rod, and the panel leaves.</summary>
    public void FinishGame(Template caught)
    {
        Hang(this.Produce(caught, rodhook.Position));
        Panel?.Close();
    }

    public override void OnChildRemoved(IEntity child)
    {
        base.OnChildRemoved(child);
        if (child is IObject taken) taken.LocalRotationLerped = 0;
    }

    public override JsonNode? ToJSON(JsonNode? node = null) => node.WithChildren(this, rodhook);

    /// <summary>Each hangs where it was, and as it was turned.</summary>
    public override void FromJSON(JsonNode? node) => this.RestoreChildren(node, thing => thing.SetParent(this, rodhook));

    void Hang(IObject thing)
    {
        var held = rodhook.HeldObjects();
        if (held.Count >= MostOnHook) this.LetFallBefore(held[0]);
        float sway = Sways.FirstOrDefault(sway => !held.Exists(other => other.Parent == this && SwayOf(other) == sway));
        thing.SetParent(this, rodhook);
        (thing.LocalPosition, thing.LocalRotation) = Hanging.From(-Nearer - held.Count * Units.LayerDepth, BoxOf(thing), sway);
        fish = thing;
        fish.Value?.Squash(-2);
    }

    static Bounds BoxOf(IObject thing) => thing.MainCollider.shape.Bounds;

    static float SwayOf(IObject thing) => MathF.Round(float.Ieee754Remainder(thing.LocalRotation - Hanging.TurnOf(BoxOf(thing)), 360));
}
