using Wuvi.Kit.Vaults;

namespace Wuvi.Worlds.Bank;

/// <summary>A vault that opens when every hollow on its door holds its shape. A tap shuts it.</summary>
public sealed class IEShapeHolderManager : IVault, IPuzzleLock
{
    const float SecondsToShut = 1;

    /// <summary>The hollows.</summary>
    [Own] public List<IEShapeHolder> holder = [];

    /// <summary>Heard as the door moves; each cuts the other off.</summary>
    public AudioObject openSound = new(), closeSound = new();

    [Own] AudioSource audioS = null!;

    public bool isOpen { get; private set; }

    protected override bool StandsOpen => isOpen;

    public override void Init()
    {
        base.Init();
        audioS = Node.Add<AudioSource>();
    }

    /// <summary>Shut, it shows what is missing, or else that the shapes are loose: it opens when one is put in anew.</summary>
    public override bool OnTap(Vector2 point, int pointerId)
    {
        if (!isOpen)
        {
            var empty = holder.FindAll(hollow => hollow.shape == null);
            empty.ForEach(hollow => hollow.Node.SayNo());
            if (empty.Count == 0) holder.ForEach(hollow => hollow.shape!.Squash(-2));
            return true;
        }
        animator?.Play("anim0");
        PlayDoorSound(closeSound);
        isOpen = false;
        LateExec(() => ShowHolders(!isOpen), Wait.Seconds(SecondsToShut));
        return true;
    }

    /// <summary>Opens, if nothing is missing.</summary>
    public override void GameWin()
    {
        if (!holder.Exists(hollow => hollow.shape == null)) Open();
    }

    void IPuzzleLock.Solve() => Open();

    public void PlayDoorSound(AudioObject entry) => entry.PlayOn(audioS, iSystem.Audio);

    void Open()
    {
        if (isOpen) return;
        ShowHolders(false);
        animator?.Play("anim1");
        PlayDoorSound(openSound);
        isOpen = true;
    }

    void ShowHolders(bool isShown) => holder.ForEach(hollow => hollow.Node.Show(isShown));
}

/// <summary>A hollow for one shape. To others it says no.</summary>
public sealed class IEShapeHolder : IEntity
{
    const float SecondsToAdmire = 1;

    /// <summary>The vault whose door it is on.</summary>
    [Own] public IEShapeHolderManager manager = null!;

    /// <summary>The number of its shape.</summary>
    public int shapeNumber = -1;

    /// <summary>Where the shape lies in it.</summary>
    [Place] public Vector2 restPoint;

    Link<IOShape> held;

    public IOShape? shape => held;

    public override void Init() => id = ID.SHAPEHOLDER;

    public override bool Suits(IObject thing) => (thing as IOShape)?.shapeNumber == shapeNumber;

    public override bool Accepts(IObject thing) => shape == null;

    public override bool SeemsToTake(IObject thing) => thing is IOShape && shape == null;

    protected override void Receive(IObject thing)
    {
        thing.SetParent(this);
        thing.GlideOnto(new(restPoint, -Units.LayerDepth / 2), atOnce: false);
        held = (IOShape)thing;
        PlaySound("correct");
        manager.LateExec(manager.GameWin, Wait.Seconds(SecondsToAdmire));
    }

    public override void OnChildRemoved(IEntity child)
    {
        if (child == shape) held = null;
    }
}

/// <summary>A shape for the hollow with its number.</summary>
public sealed class IOShape : IOSimple
{
    /// <summary>The number of the hollow that it fits.</summary>
    public int shapeNumber;

    public override void Init()
    {
        base.Init();
        id = ID.SHAPE;
        onReleaseFilter.AddInteractors(ID.SHAPEHOLDER);
    }
}
