using Wuvi.Characters;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Supermarket;

/// <summary>A box that is carried about with what is in it. State 0 is open, 1 shut: then its contents are not there at all.</summary>
public sealed class IOFilledBox : IOSimpleTap
{
    /// <summary>How many of each good may be in a room before the next box takes one from there.</summary>
    const int MostOfAKind = 12;

    /// <summary>Holds what is in it.</summary>
    [Own] public IOBasket basket = null!;

    /// <summary>What it comes with from the lorry.</summary>
    public List<Template> filling = [];

    public bool IsEmpty => basket.Child.Count == 0;

    public override void Init()
    {
        base.Init();
        id = ID.FILLED_BOXES;
    }

    /// <summary>One of each, side by side.</summary>
    public void Fill()
    {
        basket.SetISystem(iSystem);
        foreach (var (place, good) in filling.Index())
        {
            TakeOneBack(good);
            float x = basket.Left + basket.Width * (place + 0.5f) / filling.Count;
            var thing = this.Produce(good, new(x, basket.Top, basket.Node.Position.Z));
            if (!basket.OnHandleInteractee(thing)) thing.OnReleased();
        }
    }

    public void Shut()
    {
        if (currentState == 0) StepOn();
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        basket.Node.SetActive(currentState != 0);
        return base.OnTap(point, pointerId);
    }

    /// <summary>Its state may be written from anywhere. Until the room is ready it stands open for what belongs in it.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        basket.Node.SetActive(currentState == 0);
    }

    public override bool SeemsToTake(IObject thing) => currentState != 0 && thing is not IInhabitant
        && thing.HeldAt is { } finger && IsOverlapPoint(finger) && IsOverlapPoint(thing.InteracteeCollider.Bounds.Centre);

    /// <summary>What has been unpacked does not heap up without end. From the floor first, and never out of a box or a hand.</summary>
    void TakeOneBack(Template good)
    {
        var same = iSystem.Things.OfType<IOSimple>().Where(thing => thing.PrefabGuid == good.Guid && !thing.IsDestroyed).ToList();
        if (same.Count < MostOfAKind) return;
        var spare = same.Where(thing => thing is { respawnable: false, IsSelected: false, IsAway: false }
                && thing.Node.GetAbove<IOFilledBox>() == null && thing.Node.GetAbove<CharacterBehaviour>() == null)
            .MinBy(thing => thing.Parent == null ? 0 : 1);
        spare?.SetParent(null);
        spare?.DestroySceneObject();
    }

    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node["basket"] = basket.ToJSONSafely();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        basket.SetISystem(iSystem);
        if (node.Entry("basket") is { } contents) basket.FromJSON(contents);
    }
}
