namespace Wuvi.Characters.Wearables.Clinic;

/// <summary>Turns a thing into its other form, packed or unpacked, where it lies.</summary>
public sealed class Packaging : Component, IHasNeeds
{
    const float FadePerTick = 4 * Stage.TickSeconds;

    /// <summary>The GUID of the other form, which names this one in turn.</summary>
    public string turnsInto = "";

    /// <summary>Heard as it begins.</summary>
    [SoundKey] public string sound = "plastic wrapper crinkle sound";

    TimedTask? turning;

    /// <summary>It is turning into the other form just now.</summary>
    public bool IsTurning => turning is { IsRunning: true };

    IOSimple Thing => Get<IOSimple>()!;

    public void AddTo(Needs needs) => needs.AddByGuid(turnsInto);

    public void Turn()
    {
        if (!IsTurning) turning = Run(Fade());
    }

    /// <summary>At once. The other form goes to the same holder, or falls.</summary>
    public void TurnAt(Vector3 place)
    {
        var (thing, holder) = (Thing, Thing.Parent);
        var other = thing.GetISystem()!.Make(AssetLoader.instance.LoadAssetByGUID<IOSimple>(turnsInto)!, place);
        other.Position = other.PositionAfterSettingBottom(place.Y + thing.FinalBox.Bottom);
        thing.SetParent(null);
        Node.SetActive(false);
        thing.DestroySceneObject();
        if (holder?.OnHandleInteractee(other) != true) other.OnReleased();
        other.Squash(-2.5f);
    }

    /// <summary>No finger gets at it meanwhile, or it would vanish from under it.</summary>
    Steps Fade()
    {
        Thing.PlaySound(sound);
        Thing.Squash(2.5f);
        try
        {
            Thing.TouchCollider.Enabled = false;
            yield return Wait.For(IObject.Tween(FadePerTick, progress => Node.Flourish.Alpha = 1 - progress));
        }
        finally
        {
            Thing.ToggleAllColliders(true);
            Node.Flourish.Alpha = 1;
        }
        if (!Thing.IsSelected) TurnAt(Thing.Position);
    }
}
