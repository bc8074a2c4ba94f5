namespace Wuvi.Kit.Bath;

/// <summary>Something that smokes or steams until water puts it out.</summary>
public interface IEmits
{
    void StopEmission();
}

/// <summary>A bucket that carries things, and puts out the burner that it is held over.</summary>
public sealed class IOBucket_Spa : IOBasket
{
    public override void Init()
    {
        base.Init();
        id = ID.BUCKET_SPA;
        onReleaseFilter.AddInteractors(ID.CHARCOAL, ID.SIMPLE);
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IEmits burner) return base.OnHoverEnter(interactor);
        burner.StopEmission();
        return true;
    }
}
