namespace Wuvi.Kit.Plants;

/// <summary>
/// A grass trimmer. It runs for as long as it is carried, and cuts all grass that it goes over. Its clips are "anim1" at work and "anim0"
/// at rest.
/// </summary>
public sealed class IOGrassTrimmer : IOSimple
{
    /// <summary>The part of it that cuts grass.</summary>
    [Own] public Collider areaCollider = null!;

    /// <summary>The sound of its motor.</summary>
    public AudioObject GrassTrimmerSound = new();

    [Own] readonly List<Collider> grassColliders = [];
    [Own] AudioSource audioS = null!;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.RemoveInteractors(ID.DUSTBIN, ID.CHARACTER_HAND);
        onReleaseFilter.AddInteractors(ID.GROWABLE);
        audioS = Node.Add<AudioSource>();
    }

    public override void OnSelected()
    {
        base.OnSelected();
        Get<Animator>()?.Play("anim1");
        GrassTrimmerSound.PlayOn(audioS, iSystem.Audio);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        if (!IsSelected) return;
        foreach (var grass in areaCollider.Find<IPlantTrim>(iSystem, grassColliders)) grass.Trim();
    }

    public override void OnReleased()
    {
        base.OnReleased();
        Get<Animator>()?.Play("anim0");
        audioS.Stop();
    }
}

static class Areas
{
    /// <summary>The entities of that kind which an area touches. The list is only lent, and comes back empty.</summary>
    public static IEnumerable<T> Find<T>(this Collider area, InteractiveSystem system, List<Collider> hits)
    {
        area.Stage.Colliders.Touching(area, hits);
        List<T> found = [.. hits.Select(hit => system.GetIEntityByInstanceId(hit.InstanceId)).OfType<T>()];
        hits.Clear();
        return found;
    }
}
