using Wuvi.Kit.HidingPlaces;
using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Garden;

/// <summary>Whoever sits down on its chair makes a cabinet rise out of the ground, or sink again; so does the cabinet's button.</summary>
public sealed class HiddenCompartment : IObject, IShuts
{
    const float SecondsUntilMove = 0.75f, Speed = 0.35f;

    /// <summary>The chair on which somebody must sit down.</summary>
    [Own] public IOChair chair = null!;

    /// <summary>The cabinet, which moves.</summary>
    [Own] public Node cabinet = null!;

    /// <summary>How far down it goes from where it is drawn.</summary>
    [Span] public float moveDistance;

    /// <summary>The button that lets the cabinet sink.</summary>
    [Own] public OnTapEvent downButton = null!;

    /// <summary>The nodes in the cabinet that hold things.</summary>
    [Own] public List<Node> hiddenSlots = [];

    /// <summary>While it moves or is down, only what is inside this is seen of it.</summary>
    [Own] public SpriteMask mask = null!;

    /// <summary>It is up, or on its way.</summary>
    public bool isVisible;

    /// <summary>Heard while it moves.</summary>
    [SoundKey] public string? slidingSound;

    [Own] MaskedParts masked = null!;
    float top;
    TimedTask? moving;

    bool IShuts.IsShut => !isVisible;

    public override void Init()
    {
        isStatic = true;
        (top, masked) = (cabinet.LocalPosition.Y, new(mask, part => part.IsWithin(cabinet)));
        foreach (var slot in hiddenSlots) slot.GetOrAddComponent<Compartment>().Door = new(this);
        chair.OnNewcomer += RevealCompartment;
        downButton.OnButtonTap += HideCompartment;
        PlaceCabinet();
    }

    /// <summary>What is in it has come in by now.</summary>
    public override void OnRoomReady()
    {
        UpdateSlotState();
        if (!isVisible) Cover(cabinet);
    }

    public override void IUpdate()
    {
        base.IUpdate();
        masked.Update();
    }

    public void RevealCompartment(IObject sitter) => StartMoving();

    public void HideCompartment(Vector2 point, int pointerId) => StartMoving();

    /// <summary>Fingers reach what is in it only while it is up.</summary>
    public void UpdateSlotState()
    {
        foreach (var slot in hiddenSlots) slot.Get<Compartment>()!.SetOpen(isVisible);
        downButton.ToggleAllColliders(isVisible);
    }

    /// <summary>It needs no place: it is always where the scene has it.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null) => node.WithName(this).WithSavedMembers(this);

    [Saved("up")]
    bool IsUp
    {
        get => isVisible;
        set
        {
            isVisible = value;
            PlaceCabinet();
        }
    }

    /// <summary>What has just been put into it goes down with it.</summary>
    internal void Cover(Node arrival)
    {
        if (!isVisible || moving is { IsRunning: true }) masked.Cover(arrival);
    }

    void PlaceCabinet() => cabinet.LocalPosition = cabinet.LocalPosition.SetY(isVisible ? top : top - moveDistance);

    void StartMoving()
    {
        if (moving is not { IsRunning: true }) moving = Run(MoveCompartment());
    }

    Steps MoveCompartment()
    {
        yield return Wait.Seconds(SecondsUntilMove);
        isVisible = !isVisible;
        downButton.ToggleAllColliders(isVisible);
        masked.Cover(cabinet);
        iSystem.Audio.PlayOneShot(slidingSound);
        float from = cabinet.LocalPosition.Y, to = isVisible ? top : top - moveDistance;
        try
        {
            yield return Wait.For(Tween(Speed * Stage.TickSeconds,
                progress => cabinet.LocalPosition = cabinet.LocalPosition.SetY(Easing.EaseInOutCubic(from, to, progress))));
        }
        finally
        {
            PlaceCabinet();
            UpdateSlotState();
            if (isVisible) masked.UncoverAll();
        }
    }
}
