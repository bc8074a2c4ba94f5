using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Tools;

/// <summary>
/// A wall, egg or stone that breaks step by step under its tool. It is whole again at every visit. It may hide a table with things on it,
/// which nobody can reach until then, or drop something out.
/// </summary>
public sealed class OnHoverChangeSprite : IOTapTarget, IShuts, IStartsAnew
{
    const float StepSeconds = 1;

    /// <summary>The pictures of the steps, in order.</summary>
    public List<Sprite> sprites = [];

    /// <summary>Shows the pictures of the steps.</summary>
    [Own] public SpriteRenderer _spriteRenderer = null!;

    /// <summary>Whether it hides things, and vanishes when it is broken.</summary>
    public bool areObjectsBehind;

    /// <summary>The table on which the things behind it stand.</summary>
    public Link<IETableTop> tableObj;

    /// <summary>What drops out; may be left out.</summary>
    public Template? instantiateObject;

    /// <summary>Heard at each step.</summary>
    [SoundKey] public string? sound = SoundClip.Silence;

    int index;
    bool isFinished;
    TimedTask? step;

    /// <summary>No further step is to come.</summary>
    public bool IsBroken => index >= sprites.Count;

    bool IShuts.IsShut => !isFinished;

    public override void Init()
    {
        (id, isStatic) = (ID.PIT, true);
        if (areObjectsBehind) tableObj.Value?.Node.GetOrAddComponent<Compartment>().Door = new(this);
    }

    public override void OnRoomReady()
    {
        if (areObjectsBehind) Run(ToggleStaticStateOnSceneLoad(false));
    }

    /// <summary>For its tool: the next step, unless one is under way.</summary>
    public void Change()
    {
        if (!IsBroken && step is not { IsRunning: true }) step = Run(Step());
    }

    /// <summary>
    /// Lets go of the things behind it, or locks them away. It does not lock away its own tool, which nobody would ever reach again:
    /// then it stays broken for this visit.
    /// </summary>
    public Steps ToggleStaticStateOnSceneLoad(bool open)
    {
        if (tableObj.Value is not { } table) yield break;
        isFinished = open || table.Node.GetBelow<HoverToChangeSprite>(includeInactive: true) != null;
        table.Node.Get<Compartment>()!.SetOpen(isFinished);
        if (!isFinished) yield break;
        ToggleAllColliders(false);
        Node.SetActive(false);
    }

    protected override void Check(SettingsCheck check)
    {
        if (sprites.Count == 0) check.Mistake(nameof(sprites), "it needs at least one picture of being broken");
    }

    Steps Step()
    {
        iSystem.Audio.PlayOneShot(sound);
        Squash();
        _spriteRenderer.sprite = sprites[index++];
        yield return Wait.Seconds(StepSeconds);
        if (!IsBroken) yield break;
        isFinished = true;
        if (instantiateObject != null)
        {
            // Into the room and not into itself, which may be about to vanish.
            var prize = this.Produce(instantiateObject, Node.Position.SetZ(Node.Position.Z - 1));
            // Beside it, for the tool is let go before it and would hide what lies there.
            OwnFloor.LetFall(prize, [new(Left - prize.Width, Bottom), new(Right + prize.Width, Bottom)]);
        }
        if (areObjectsBehind) yield return Wait.For(ToggleStaticStateOnSceneLoad(true));
    }
}
