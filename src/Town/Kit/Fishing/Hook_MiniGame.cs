using Wuvi.Kit.Panels;

namespace Wuvi.Kit.Fishing;

/// <summary>
/// The hook of a <see cref="Fishing_MiniGame"/>, a <see cref="LoosePart"/> that the <see cref="FishingWater"/> takes too. It stays under
/// the finger, and the line follows.
/// </summary>
public sealed class Hook_MiniGame : IOSimple
{
    /// <summary>The area that the hook does not leave.</summary>
    [Own] public Collider area = null!;

    /// <summary>A layer under it that shows what it has caught.</summary>
    [Own] public SpriteRenderer spriteRenderer = null!;

    /// <summary>Heard when something bites, and when it comes up empty.</summary>
    [SoundKey] public string? biteSound, emptySound;

    Link<Fishing_MiniGame> miniGame;

    /// <summary>Its depth in the panel, where it is whenever no finger has it.</summary>
    internal float Depth => Get<LoosePart>()!.Home.Z;

    public override void Init()
    {
        base.Init();
        id = ID.HOOK;
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.FISH_MINI, ID.GROUND, ID.SIMPLE);
    }

    public void StartGame(Fishing_MiniGame game) => miniGame = game;

    /// <summary>Shows that on the hook, or nothing.</summary>
    public void ShowCatch(Sprite? picture)
    {
        spriteRenderer.sprite = picture;
        if (picture == null) return;
        var node = spriteRenderer.Node;
        (node.LocalPosition, node.LocalTurn) = Hanging.From(node.LocalPosition.Z, picture.Bounds);
    }

    /// <summary>Wherever the finger has come down, that is where the hook goes.</summary>
    public override IObject? OnPointerDown(Vector2 point, int pointerId) =>
        miniGame.Value is { IsReeling: false } ? base.OnPointerDown(point, pointerId) : null;

    /// <summary>It never rises above the finger: what it is over would then not be what the child points at.</summary>
    public override void IUpdate()
    {
        offset = default;
        base.IUpdate();
    }

    public override Vector3 OnPositionUpdate(Vector3 position)
    {
        var box = area.Bounds;
        if (IsSelected) miniGame.Value?.DrawRope();
        return base.OnPositionUpdate(box.Nearest(position).SetZ(Position.Z));
    }

    protected override void OnTakenBy(IEntity holder)
    {
        bool bites = holder.id is ID.SIMPLE or ID.FISH_MINI;
        iSystem.Audio.PlayOneShot(bites ? biteSound : emptySound);
        if (!bites) miniGame.Value?.CheckCaught(null);
    }
}
