using Wuvi.Kit.Machines;

namespace Wuvi.Kit.Food;

/// <summary>
/// Food that can become other food: a knife cuts it, an oven cooks it, another food joins it, a juicer pours it and a pot takes its colour.
/// What was made in play is gone once it is used up; the scene's own food comes back to its place.
/// </summary>
public class IOEatableAdvanced : IOEatable
{
    static readonly int[] Workplaces = [ID.CHOPPING_PAD, ID.JUICER, ID.OVEN, ID.EATABLE, ID.SIMPLE_PLATE, ID.UTENSILS];

    /// <summary>What a knife makes of it.</summary>
    public Template? cuttedPrefab;

    /// <summary>What an oven makes of it; without one it comes out as it went in.</summary>
    public Template? preparedEatablePrefab;

    /// <summary>What is left for the others when somebody has eaten from it; left out, nothing.</summary>
    public Template? bittenPrefab;

    /// <summary>What it can make together with another food that names the same template.</summary>
    public List<Template> processedEatable = [];

    /// <summary>The colour of its juice. Without one it cannot be juiced.</summary>
    public Tint juiceColor;

    /// <summary>The colour that it gives to a soup; left out, that of its juice.</summary>
    public Tint eatableColor;

    /// <summary>Once used up it is gone for good.</summary>
    public bool spawnable;

    /// <summary>A knife may cut it as it lies.</summary>
    public bool cutable;

    /// <summary>It is cooked, and ovens refuse it.</summary>
    public bool prepared;

    /// <summary>It is a piece of something larger.</summary>
    public bool cutted;

    /// <summary>It waits this far below the scene until it comes back.</summary>
    public Vector3 deltaPosForChangePosition = new(0, 100, 0);

    bool isChanging;

    public bool Cutable
    {
        get => cutable;
        set => cutable = value;
    }

    public bool Juiceable { get; private set; }

    public bool Prepared => prepared;

    public bool Cutted => cutted;

    /// <summary>Pots take it for its colour.</summary>
    public bool interactableWithPot { get; private set; }

    /// <summary>What it can be joined with need only be held to it.</summary>
    public override Aim Aim => Aim.At;

    /// <summary>What it makes of a soup. Food without a colour of its own gives that of its crumbs: nothing is cooked into air.</summary>
    public Tint SoupColour => (IsDefaultColor(eatableColor) ? crumbs : eatableColor) with { A = 1 };

    /// <summary>What is pressed out of it, whatever it is.</summary>
    public Tint JuiceColour => IsDefaultColor(juiceColor) ? SoupColour : juiceColor with { A = 1 };

    /// <summary>Not under a finger, used up or about to become something else.</summary>
    public bool IsThere => !isChanging && this.IsAtHand();

    public static bool IsDefaultColor(Tint colour) => colour == default;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(Workplaces);
        Juiceable = !IsDefaultColor(juiceColor);
        interactableWithPot = Juiceable ? IsDefaultColor(eatableColor) : !IsDefaultColor(eatableColor);
        if (IsDefaultColor(eatableColor)) eatableColor = juiceColor;
    }

    public override void MarkAsMade()
    {
        base.MarkAsMade();
        spawnable = true;
    }

    public override IObject? OnPointerDown(Vector2 point, int pointerId) => isChanging ? null : base.OnPointerDown(point, pointerId);

    /// <summary>What it makes something with.</summary>
    public override bool Suits(IObject thing) => thing is IOEatableAdvanced other && IsMatch(other) != null;

    /// <summary>
    /// Only a child joins two foods: what merely falls onto another lies beside it. What the scene has a recipe for is left to that.
    /// </summary>
    public override bool Accepts(IObject thing) =>
        thing != this && IsThere && thing.HeldAt != null && !iSystem.ComboSystem.Knows(this, thing);

    protected override void Receive(IObject thing)
    {
        var other = (IOEatableAdvanced)thing;
        var result = IsMatch(other)!;
        if (other.spawnable) other.TryDestroyEatable();
        // From beside what they have made it would else fall past the table.
        else if (Parent is not IEGroundSurface board || !other.OnHandleInteractor(board)) other.ReleaseSoon();
        Run(InstantiateObject(result, 0));
    }

    /// <summary>What it and another food make.</summary>
    public Template? IsMatch(IOEatableAdvanced other) =>
        other.processedEatable.Find(theirs => processedEatable.Exists(ours => ours.Guid == theirs.Guid));

    /// <summary>It is used up: gone for good, or away for a while.</summary>
    public void TryDestroyEatable()
    {
        if (!spawnable)
        {
            Run(ChangePosition());
            return;
        }
        SetParent(null);
        DestroySceneObject();
    }

    public override bool LeavesSome()
    {
        if (bittenPrefab != null) Run(InstantiateObject(bittenPrefab, 0));
        return bittenPrefab != null;
    }

    /// <summary>A knife has gone through it.</summary>
    public void ProcessCutting()
    {
        if (!IsThere) return;
        cutable = false;
        if (cuttedPrefab != null) Run(InstantiateObject(cuttedPrefab, 0));
    }

    /// <summary>Cooks it out of sight; it is there again after so many seconds.</summary>
    public void PrepareEatable(float sec) =>
        Run(preparedEatablePrefab != null ? InstantiateObject(preparedEatablePrefab, sec) : RespawnSameObject(sec));

    /// <summary>Keeps it from being found and cut for so many seconds. Whoever holds it runs this.</summary>
    public Steps ActiveEatable(float sec)
    {
        try
        {
            MainCollider.Enabled = false;
            yield return Wait.Seconds(sec);
        }
        finally
        {
            if (!IsDestroyed) MainCollider.Enabled = !Compartment.ShutsIn(Node);
        }
        cutable |= cuttedPrefab != null;
    }

    /// <summary>
    /// Hides it, and after so many seconds puts the other food into its place, with the same holder. Both change in one moment,
    /// so that nobody finds, or saves, both of them or neither.
    /// </summary>
    public Steps InstantiateObject(Template template, float sec)
    {
        var hiding = RespawnSameObject(sec);
        while (hiding.MoveNext()) yield return hiding.Current;
        hiding.Dispose();

        var made = this.ProduceFreshFood(template, Position);
        if (made is IOEatableAdvanced food)
        {
            food.prepared |= template == preparedEatablePrefab;
            food.cutted |= template == cuttedPrefab;
        }
        if ((template == cuttedPrefab || template == bittenPrefab) && made is IOEatable piece) PassOnLook(piece);
        var (holder, foot) = (Parent, Bottom);
        if (template == preparedEatablePrefab && holder != null)
        {
            KeepHomeOutOf(holder);
            made.LocalScale = FinalScale;
            made.SetParent(holder, Node.Parent);
            if (holder is IEGroundSurface surface) made.Position = made.Position.SetX(surface.NearestX(made));
        }
        made.Position = made.PositionAfterSettingBottom(foot);
        TryDestroyEatable();
        // Bowls and hands know only what they have taken themselves, and may find it too large.
        if (made.Parent == null && !(holder?.OnHandleInteractee(made) ?? OwnFloor.Bears(made))) made.OnReleased();
        made.Squash(-2);
    }

    /// <summary>Nobody sees or touches it for so many seconds.</summary>
    public Steps RespawnSameObject(float sec)
    {
        try
        {
            SetHidden(true);
            yield return sec > 0 ? Wait.Seconds(sec) : Wait.Frame;
        }
        finally
        {
            if (!IsDestroyed) SetHidden(false);
        }
    }

    /// <summary>Away for five seconds, then back at its place and whole.</summary>
    public Steps ChangePosition()
    {
        IsAway = true;
        moveTask?.Stop();
        BecomeFresh();
        SetParent(null);
        Position -= deltaPosForChangePosition;
        yield return Wait.Seconds(5);
        Position = StartPosition;
        IsAway = false;
        cutable |= cuttedPrefab != null;
        Run(Appear());
        yield return Wait.Frame;
        ComeDown();
    }

    /// <summary>What a knife or a mouth has left of it still shows what it was.</summary>
    protected virtual void PassOnLook(IOEatable piece) => piece.Brown = Brown;

    protected override void UseUp() => TryDestroyEatable();

    /// <summary>
    /// Raw food that was left over a fire is at home there after a visit. No fire takes what comes back raw, and it would fall onto the
    /// food that is served there: so it comes back on the floor before that.
    /// </summary>
    void KeepHomeOutOf(IEntity fire)
    {
        var box = MainCollider.Bounds;
        var atHome = Bounds.Around(box.Centre + (StartPosition - Position).AsVector2(), box.Size);
        if (!fire.MainCollider.Bounds.Overlaps(atHome)) return;
        var ground = fire.OwnFloor;
        StartPosition = ground.PlaceOn(this, new(Position.X, Math.Min(fire.Bottom, ground.Top) - ComingDown.BeforeFurniture));
    }

    void SetHidden(bool hidden)
    {
        isChanging = hidden;
        Node.Visible = !hidden;
        TouchCollider.Enabled = !hidden && !Compartment.ShutsIn(Node);
    }
}
