namespace Wuvi.Characters;

/// <summary>A person drawn in one piece, who breathes, dangles when carried and waves when tapped. Figures are saved like things.</summary>
public sealed class IOFigure : IOSimple
{
    bool isInTheAir;

    public override bool IsCharacter => true;

    Animator Animator => Get<Animator>()!;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.Reset();
        onReleaseFilter.AddInteractors(ID.GROUND, ID.WALL, ID.GROUNDSURFACE, ID.COUNTER_SURFACE, ID.BOUNDARIES, ID.GAP, ID.WALL_FOR_CHAR);
    }

    public override void OnSelected()
    {
        base.OnSelected();
        isInTheAir = true;
        Animator.Play("lifted");
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (!isInTheAir || IsSelected || IsMoving) return;
        isInTheAir = false;
        if (Animator.CurrentClip == "lifted") Animator.Restart("landed");
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        isInTheAir = false;
        Animator.Restart("greet");
        return true;
    }
}
