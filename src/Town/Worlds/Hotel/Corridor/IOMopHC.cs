using Wuvi.Kit.Tools;

namespace Wuvi.Worlds.Hotel.Corridor;

/// <summary>A mop, which wipes up the puddles that it is carried over.</summary>
public sealed class IOMopHC : IOBroom
{
    /// <summary>How it is held, and how it stands: degrees, against the clock.</summary>
    public float toRotate, fromRotate;

    public override void Init()
    {
        base.Init();
        id = ID.PRINCESS_BRUSH;
    }

    public override void OnSelected()
    {
        base.OnSelected();
        RotateMop(true);
    }

    /// <summary>It turns back first, so that it finds its place as it will stand.</summary>
    public override void OnReleased()
    {
        RotateMop(false);
        base.OnReleased();
    }

    /// <summary>Turns the mop as it is held, or as it stands. Clips' events may call it.</summary>
    public void RotateMop(bool isHeld) => LocalRotationLerped = isHeld ? toRotate : fromRotate;

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IOSpilledWaterHC puddle) return base.OnHoverEnter(interactor);
        Log.Info($"entered {interactor.id}");
        puddle.ParentBottleOntap();
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        Log.Info($"exited {interactor.id}");
        base.OnHoverExit(interactor);
    }

    /// <summary>It rides above the finger, and a child aims with either.</summary>
    protected override bool HoversByFinger(IEntity entity) => entity is IOSpilledWaterHC;

    /// <summary>Wherever other things go, too.</summary>
    protected override void ChooseTakers() => onReleaseFilter.AddInteractors(ID.MAGICAL_POND);
}
