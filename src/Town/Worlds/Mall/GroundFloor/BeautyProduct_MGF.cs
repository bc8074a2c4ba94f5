using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Mall.GroundFloor;

/// <summary>A cream, powder or the like. It glows for as long as it is held over somebody.</summary>
public sealed class BeautyProduct_MGF : IOHoverDrag
{
    /// <summary>The kind that it takes.</summary>
    [ConstantOf(typeof(ID))] public string kind = nameof(ID.SALON_OBJECTS_HOVER);

    /// <summary>The glow that is seen while it is held over somebody.</summary>
    [Own] public Node effect = null!;

    /// <summary>Heard when it begins to glow.</summary>
    [SoundKey] public string? glowSound;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.CHARACTER_MOUTH);
        effect.Show(false);
    }

    protected override void InitID() => (selfID, interactorID) = (ID.Named(kind) ?? ID.SALON_OBJECTS_HOVER, ID.CHARACTER);

    protected override bool WorksOn(IEntity entity) => entity is IObject { IsCharacter: true };

    protected override void StartSelfChange(IEntity interactor)
    {
        iSystem.Audio.PlayOneShot(glowSound);
        effect.Show(true);
    }

    protected override void StopSelfChange(IEntity interactor) => effect.Show(false);
}
