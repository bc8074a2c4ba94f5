using Wuvi.Kit.Machines;

namespace Wuvi.Worlds.Haunted;

/// <summary>
/// A machine that makes monsters of sweets. What falls into its funnel shows up in one of its two windows, and the flavours of the two
/// decide who comes out of the door. Any more sweets wait in the funnel, where a finger can take them out again.
/// </summary>
public sealed class MonsterFunnel : IOContainer
{
    const float BeforeFall = 0.2f, Rattling = 1.5f, Opening = 1.2f, WayPerTick1 = 0.24f, WayPerTick2 = 0.5f, StepInFront = 0.35f;

    /// <summary>The two flavours of each monster, the lower number first.</summary>
    static readonly string[] Recipes = ["12", "13", "23", "11", "22", "33"];

    /// <summary>Six: of the flavours 1 and 2, 1 and 3, 2 and 3, and of twice 1, 2 and 3.</summary>
    public List<Template> monsters = [];

    /// <summary>Play "anim1" when the machine rattles, and when its door opens.</summary>
    [Own] public Animator funnelAnim = null!, doorAnim = null!;

    /// <summary>The two windows, and where the monster stands behind the door.</summary>
    [Own] public Node candySlot1 = null!, candySlot2 = null!, MonsterSlot = null!;

    /// <summary>Its face. A tap on it shows what the machine eats.</summary>
    [Own] public IOSimpleTap wants = null!;

    /// <summary>Heard while it works.</summary>
    [SoundKey] public string? MachineSound;

    Link<IObject> candy1, candy2;

    IEnumerable<IObject> Taken => new[] { candy1.Value, candy2.Value }.OfType<IObject>();

    /// <summary>How many sweets have come since the last monster, and their flavours one after the other.</summary>
    public int candyCounter { get; private set; }

    public string index { get; private set; } = "";

    /// <summary>A sweet is on its way to that window, or there.</summary>
    public bool slot1Filled { get; private set; }

    public bool slot2Filled { get; private set; }

    /// <summary>It is making a monster.</summary>
    public bool monsterSpawned { get; private set; }

    /// <summary>The number, in the list of monsters, of the one that is made or was made last.</summary>
    public int monsterIndex { get; private set; }

    public override bool IsAtRest => base.IsAtRest && !monsterSpawned && IsIn(candy1, candySlot1) && candyCounter < 2;

    public override void Init()
    {
        id = ID.BASKET;
        onReleaseFilter.AddInteractors(ID.MONSTER_CANDY);
    }

    public override bool Suits(IObject thing) => thing is IOMonsterCandy;

    /// <summary>Things that are no sweets are turned away with a shake, but for people, who only pass.</summary>
    public override bool SeemsToTake(IObject thing) => !thing.IsCharacter && thing.onReleaseFilter.IsMatch(id);

    public override bool Accepts(IObject thing) => !thing.IsComingBack && base.Accepts(thing);

    public override void ShowRefusal()
    {
        base.ShowRefusal();
        wants.OnTap(wants.Position.AsVector2(), 0);
    }

    protected override void Receive(IObject thing)
    {
        base.Receive(thing);
        if (candyCounter <= 2) Count((IOMonsterCandy)thing);
    }

    /// <summary>What it turns away lies before it, and no two things in one place.</summary>
    public override bool Obstructs(IObject thing) => !thing.IsCharacter && !thing.ReachesBelow(Position.Y - StepInFront);

    protected override float FootOfFront => Position.Y - StepInFront;

    /// <summary>Lets the sweet in the funnel's mouth fall towards that window.</summary>
    public Steps moveCandy(int slot)
    {
        yield return Wait.Seconds(BeforeFall);
        if (slot == 1) slot1Filled = true;
        else slot2Filled = true;
    }

    /// <summary>The sweets fall behind the machine's front, and are seen again in the windows.</summary>
    public override void IUpdate()
    {
        base.IUpdate();
        if (slot1Filled) Fall(candy1.Value, candySlot1, WayPerTick1);
        if (!slot2Filled) return;
        Fall(candy2.Value, candySlot2, WayPerTick2);
        if (monsterSpawned || candyCounter < 2 || !IsIn(candy2, candySlot2) || !IsIn(candy1, candySlot1)) return;
        monsterSpawned = true;
        Run(SpawnMonster());
    }

    public Steps SpawnMonster()
    {
        funnelAnim.Restart("anim1");
        iSystem.Audio.PlayOneShot(MachineSound);
        yield return Wait.Seconds(Rattling);
        foreach (var candy in Taken.ToList())
        {
            candy.ToggleAllColliders(true);
            this.Swallow(candy);
        }
        (candy1, candy2) = (null, null);
        var made = this.ProduceFresh(monsters[monsterIndex], MonsterSlot.Position);
        Link<IObject> monster = made;
        doorAnim.Restart("anim1");
        yield return Wait.Seconds(Opening);
        // A quick finger may have it already.
        if (monster.Value is { IsSelected: false, Parent: null } waiting) this.LetFallBefore(waiting);
        (candyCounter, index) = (0, "");
        slot1Filled = slot2Filled = monsterSpawned = false;
    }

    /// <summary>What waits in the funnel is written as in any container, what is in the windows beside it.</summary>
    public override JsonNode ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node);
        node["children"] = Child.Except(Taken).ToItems();
        node["candies"] = Taken.ToItems();
        return node;
    }

    public override void FromJSON(JsonNode? node)
    {
        base.FromJSON(node);
        foreach (var item in node.Items("candies"))
        {
            this.RestoreItem(item, Node, thing =>
            {
                thing.SetParent(this, Node);
                thing.Position = (candyCounter == 0 ? candySlot1 : candySlot2).Position;
                if (thing is IOMonsterCandy candy) Count(candy);
            });
        }
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        if (monsters.Count != Recipes.Length) check.Mistake(nameof(monsters), "there must be six");
        check.NeedsClip(nameof(funnelAnim), funnelAnim, "anim1");
        check.NeedsClip(nameof(doorAnim), doorAnim, "anim1");
    }

    static bool IsIn(Link<IObject> candy, Node window) => candy.Value == null || candy.Value.Node.Parent == window;

    /// <summary>Its window is its own from now on, also while it has not set off.</summary>
    void Count(IOMonsterCandy candy)
    {
        candyCounter++;
        index += candy.candyID;
        if (candyCounter == 1) candy1 = candy;
        if (candyCounter == 2) candy2 = candy;
        if (candyCounter <= 2)
        {
            candy.ToggleAllColliders(false);
            Run(moveCandy(candyCounter));
        }
        if (candyCounter != 2) return;
        int recipe = Array.IndexOf(Recipes, string.Concat(index.Order()));
        if (recipe >= 0) monsterIndex = recipe;
    }

    void Fall(IObject? candy, Node window, float wayPerTick)
    {
        if (candy == null || candy.Node.Parent == window) return;
        var place = candy.Position.Towards(window.Position, wayPerTick);
        candy.MoveTask?.Stop();
        candy.Position = place;
        candy.Node.Visible = place == window.Position;
        if (candy.Node.Visible) candy.SetParent(this, window);
    }
}
