using Wuvi.Kit.Machines;
using Wuvi.Kit.Panels;

namespace Wuvi.Worlds.Supermarket;

/// <summary>
/// Goods fall one at a time, to be caught in a cart, until that is full or a bomb is in it. When the panel has left, the catch stands
/// in the shop. It is the till on the <see cref="GamePanel"/>: a tap ends the game.
/// </summary>
public sealed class Shopping_Minigame : IOTapTarget, IStartsAnew
{
    /// <summary>How far to either side of its middle the goods come down.</summary>
    const float Spread = 4;

    const float BehindAwning = 0.9f;

    const string CaughtKey = "caught";
    const int RoomInCart = 12, InARow = 4;
    const float GlideStep = 5 * Stage.TickSeconds, LandingHeight = 0.4f;

    /// <summary>The top and the bottom of the fall.</summary>
    [Own] public Node startpos = null!, endpos = null!;

    /// <summary>The part of a fall that passes in a second.</summary>
    public float fallSpeed = 1.5f;

    /// <summary>The shelf in the shop on whose boards the catch is put.</summary>
    public Link<Node> slot;

    /// <summary>How many are caught.</summary>
    [Own] public Label score = null!;

    /// <summary>What may fall, each as likely as any other; an <see cref="IOBomb"/> among it.</summary>
    public List<Template> objects = [];

    /// <summary>The cart that catches the goods.</summary>
    [Own] public Shopping_Cart cart = null!;

    /// <summary>Plays "anim1" when the catch is there.</summary>
    public Link<Animator> anim;

    /// <summary>Heard when something falls into the cart, and when that is full.</summary>
    [SoundKey] public string? catchSound, fullSound;

    [Own] readonly List<(Template Good, Node Picture)> collecteditems = [];
    Link<Node> falling;
    TimedTask? fall;

    /// <summary>The game is over, or has not begun.</summary>
    public bool blast { get; private set; } = true;

    /// <summary>How many goods have been caught in this game.</summary>
    public int count => collecteditems.Count;

    /// <summary>What falls at this moment, if it can still be caught.</summary>
    public Node? FallingItem => falling.Value;

    public GamePanel Panel => Node.GetAbove<GamePanel>()!;

    Panel_Lerp? lerp => iSystem.Node.First<Panel_Lerp>();

    public override void Init()
    {
        base.Init();
        ShowScore();
        Panel.Opening += ShowScore;
        Panel.Opened += cart.TakeWaitingFinger;
        Panel.Closing += () => blast = true;
        Panel.Closed += EndGame;
        cart.Released += () =>
        {
            Log.Info($"{blast}");
            if (cart.IsBlownUp) Finish();
        };
    }

    public void StartGame()
    {
        if (!blast) return;
        blast = false;
        fall = Run(Falling_items());
    }

    public override bool OnTap(Vector2 point, int pointerId)
    {
        Squash(-2);
        Finish();
        return true;
    }

    /// <summary>All in one tick, so that no save finds half of the catch.</summary>
    public void EndGame()
    {
        fall?.Stop();
        falling.Value?.Destroy();
        cart.Recover();
        if (count > 0) anim.Value?.Restart("anim1");
        foreach (var (good, picture) in collecteditems)
        {
            picture.Destroy();
            Deliver(good);
        }
        collecteditems.Clear();
    }

    /// <summary>One after the other, each straight down at a place of its own.</summary>
    public Steps Falling_items()
    {
        while (!blast)
        {
            // Nobody goes home with nothing because the first to fall was a bomb.
            var good = (count == 0 ? objects.FindAll(IsGood) : objects).GetRandomElement();
            float x = Stage.RandomBetween(startpos.Position.X - Spread, endpos.Position.X + Spread);
            Vector3 top = startpos.Position.SetX(x), bottom = endpos.Position.SetX(x);
            var item = MakeItem(good, top);
            // What is tall begins lower, so that nothing of it is seen above the awning.
            if (SpriteRenderer.InkBelow(item) is { } ink) top.Y -= Math.Max(0, ink.Top - top.Y - BehindAwning);
            item.Position = top;
            yield return Wait.Frame;
            for (float progress = 0; progress <= 1; progress += fallSpeed * Stage.TickSeconds)
            {
                item.Position = Vector3.Lerp(top, bottom, progress);
                if (!blast && cart.Catches(item)) break;
                yield return Wait.Frame;
            }
            if (!blast && cart.Catches(item)) Catch(good, item);
            else item.Destroy();
            falling = null;
            yield return Wait.Frame;
        }
    }

    /// <summary>Whoever closes the window in the middle of a game finds the catch at the next visit.</summary>
    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        if (count > 0) node?[CaughtKey] = new JsonArray([.. collecteditems.Select(item => JsonValue.Create(item.Good.Guid))]);
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        if (node.Entry(CaughtKey) is JsonArray caught)
            iSystem.Node.Run(DeliverLater([.. caught.Select(guid => objects.Find(good => good.Guid == $"{guid}")).OfType<Template>()]));
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (!objects.Exists(IsGood)) check.Mistake(nameof(objects), "name something to catch");
    }

    static bool IsGood(Template template) => template.Get<IOBomb>() == null;

    /// <summary>What falls is a picture: only what is caught and carried home is a thing of the town. A bomb is its own.</summary>
    Node MakeItem(Template template, Vector3 place)
    {
        Node item;
        if (IsGood(template))
        {
            item = new Node(template.Name, Panel.Content) { IsGroup = true };
            item.Portray(template);
        }
        else item = template.Instantiate(Panel.Content);
        item.Position = place;
        falling = item;
        return item;
    }

    void Catch(Template good, Node item)
    {
        if (item.Get<IOBomb>() is { } bomb)
        {
            blast = true;
            bomb.SetISystem();
            bomb.ToggleAllColliders(false);
            cart.BlowUp(bomb, startpos.Position.Y);
            // Else the panel leaves when the finger has let go.
            if (!cart.IsSelected) Finish();
            return;
        }
        collecteditems.Add((good, item));
        item.SetParent(cart.cartslot);
        item.Run(GlideInto(item, collecteditems.Count - 1));
        cart.Squash(1.5f);
        iSystem.Audio.PlayOneShot(catchSound);
        ShowScore();
        if (count < RoomInCart) return;
        iSystem.Audio.PlayOneShot(fullSound);
        Finish();
    }

    /// <summary>Asked whenever the game may be over, so that the panel leaves once.</summary>
    public void Finish()
    {
        blast = true;
        lerp?.Leave();
    }

    /// <summary>Side by side, and the next row on top of them.</summary>
    static Steps GlideInto(Node item, int place)
    {
        var (from, row) = (item.LocalPosition, place / InARow);
        var seat = new Vector3((place % InARow - (InARow - 1) / 2f) * 0.52f + row % 2 * 0.1f, row * 0.42f, -0.001f * (place + 1));
        return IObject.Tween(GlideStep, progress => item.LocalPosition = Vector3.Lerp(from, seat, progress).SetZ(seat.Z));
    }

    void ShowScore() => score.text = $" {count}";

    /// <summary>When everything else has its place again. Its panel is shut until then, so nobody tells it of the ready room.</summary>
    Steps DeliverLater(List<Template> goods)
    {
        yield return Wait.Until(() => iSystem.IsReady);
        goods.ForEach(Deliver);
    }

    /// <summary>
    /// To the first free place on the shelf. Where a small hand has left everything of earlier games, the oldest of that makes room.
    /// </summary>
    void Deliver(Template good)
    {
        var boards = slot.Value?.GetAllBelow<IEGroundSurface>() ?? [];
        if (boards.Count == 0) return;
        var places = boards.SelectMany(board => Enumerable.Range(0, InARow)
            .Select(column => (Board: board, X: board.Left + board.Width * (column + 0.5f) / InARow))).ToList();
        bool IsFree((IEGroundSurface Board, float X) place) =>
            !place.Board.Node.HeldObjects().Exists(thing => Math.Abs(thing.MiddleAtRest.X - place.X) < place.Board.Width / InARow / 2);
        if (!places.Exists(IsFree)) MakeRoom(boards);
        int free = places.FindIndex(IsFree);
        var (board, x) = free < 0 ? places[0] : places[free];
        var thing = this.Produce(good, new(x, board.Top + LandingHeight, board.Node.Position.Z));
        if (free < 0 || !board.OnHandleInteractee(thing, new Spot(board.Top, thing.Position.Z, x))) thing.OnReleased();
    }

    void MakeRoom(List<IEGroundSurface> boards)
    {
        var oldest = boards.SelectMany(board => board.Node.HeldObjects())
            .FirstOrDefault(thing => thing is IOSimple { respawnable: false } && objects.Exists(good => good.Guid == thing.PrefabGuid));
        oldest?.SetParent(null);
        oldest?.DestroySceneObject();
    }
}
