using System.Globalization;
using Wuvi.Characters;
using Wuvi.Characters.Parts;
using Wuvi.Characters.Wearables.Heads;
using Wuvi.Palette;

namespace Wuvi.Tests.Content;

/// <summary>
/// A child lets a thing go, and whatever the picture shows under its middle has it, but for the few that are listed here with their reasons.
/// "WUVI_HOLDERS=all ./test EveryHolder" tries every holder of every room; otherwise two of each, and others with another WUVI_SEED.
/// </summary>
public class EveryHolder
{
    const int HoldersAtATime = 2;

    static readonly bool TriesAll = Environment.GetEnvironmentVariable("WUVI_HOLDERS") == "all";

    /// <summary>
    /// Where it is not so, and why that is as it should be. When all are tried, it is also a fault to be here for no reason.
    /// </summary>
    static readonly Dictionary<string, string> knownHolders = new()
    {
        ["airport/cabin/cloud-oven/cloud-oven/plate"] = "shuts and bakes",
        ["apartment/dressing-room/sideboard/sideboard/top"] = "too wide for her",
        ["apartment/kitchen/microwave/microwave/plate"] = "shuts and cooks",
        ["apartment/kitchen/stove/stove/oven"] = "shuts and bakes",
        ["fire-station/garage/fire-engine/fire-engine/axleBack"] = "needs the spanner",
        ["fire-station/garage/fire-engine/fire-engine/axleFront"] = "needs the spanner",
        ["haunted/cellar/monster-machine/monster-machine"] = "awaits another sweet",
        ["hospital/maternity/nappy-cupboard/nappy-cupboard/top"] = "too small for him",
        ["hospital/maternity/nappy-cupboard/nappy-cupboard/upper"] = "too small for him",
        ["museum/planets/telescope/telescope/seat"] = "shows the planets",
        ["office/office/projector/projector"] = "shows its pictures",
        ["playground/playground/squirrel-window/squirrel-window/sill"] = "a friend eats it",
        ["restaurant/kitchen/press/press"] = "is about to press",
        ["snow/slope/board-rack/board-rack"] = "is full again",
        ["spa/baths/left-bench/bench/seat"] = "a hand is nearer",
        ["supermarket/loading-bay/lorry/lorry/slot1"] = "has a box already",
        ["supermarket/loading-bay/lorry/lorry/slot2"] = "has a box already",
        ["supermarket/loading-bay/lorry/lorry/slot3"] = "has a box already",
    };

    /// <summary>The same for hands: with the arm raised, these would be behind something, and nobody would find what they hold.</summary>
    static readonly Dictionary<string, string> knownPlacesOnPeople = new()
    {
        ["apartment/dressing-room/rail/rail/hook1 RHand_Script"] = "behind the dummy",
        ["apartment/dressing-room/thread-shelf/thread-shelf RHand_Script"] = "behind the dummy",
        ["apartment/dressing-room/wardrobe/wardrobe/lower1 RHand_Script"] = "behind the mannequin",
        ["apartment/dressing-room/wardrobe/wardrobe/upper1 RHand_Script"] = "behind the mannequin",
        ["apartment/kitchen/sink/sink/basin RHand_Script"] = "behind her friend",
        ["apartment/kitchen/window/window/sill RHand_Script"] = "behind her friend",
        ["underwater/shell-house/trident-stand/trident-stand RHand_Script"] = "behind the trident",
    };

    /// <summary>Whatever it takes at all: by finger, by mouse, and when somebody stands before it.</summary>
    [SideBySide]
    [MemberData(nameof(EveryScene.Rooms), MemberType = typeof(EveryScene))]
    public void Has_what_is_let_go_on_its_middle(string room) => TryHolders(room, knownHolders, (day, index) =>
    {
        day.Begin(index);
        string? name = day.ThingsFor(day.Holder).Select(thing => thing.Name).ToList().Find(name =>
        {
            day.Begin(index, name);
            return day.LetGo(day.Thing!, day.Holder, carrying => carrying.Over(day.Holder)) is Outcome.Taken or Outcome.Lost;
        });
        if (name == null) return false;
        foreach (bool mouse in new[] { false, true })
        {
            day.Begin(index, name, mouse);
            day.LetGoOn(day.Thing!, day.Holder);
        }
        day.Begin(index, name, mouse: true);
        if (day.Holder is not (IOChair or IEBed) && day.Thing is not IInhabitant && day.Call()) day.LetGoOn(day.Thing!, day.Holder);
        return true;
    });

    /// <summary>Her hands, her mouth and her head have it, whatever stands behind her.</summary>
    [SideBySide]
    [MemberData(nameof(EveryScene.Rooms), MemberType = typeof(EveryScene))]
    public void Leaves_to_somebody_before_it_what_is_let_go_on_her(string room) => TryHolders(room, knownPlacesOnPeople, (day, index) =>
    {
        bool isTried = false;
        foreach (string part in new[] { "LHand_Script", "RHand_Script", "Mouth_Script", "Hair_Script" })
        {
            day.Begin(index, mouse: true);
            if (day.Holder is IOChair or IEBed || !day.Call()) return false;
            var place = day.Somebody!.Node.FindDeepChild(part)!.Get<IEntity>()!;
            var taker = place is CharacterHair ? day.Somebody : place;
            if (day.ThingsFor(taker).Find(thing => taker == place || thing is HeadWear) is not { } thing) continue;
            day.LetGoOn(thing, taker, place);
            isTried = true;
        }
        return isTried;
    });

    /// <param name="isTried">Told the number of a holder, it tries that, or says that nobody can.</param>
    static void TryHolders(string room, Dictionary<string, string> known, Func<SameDay, int, bool> isTried)
    {
        using var day = new SameDay(room);
        int[] holders = [.. Enumerable.Range(0, day.Holders.Count)];
        if (!TriesAll) new Random(EveryScene.Seed).Shuffle(holders);
        _ = holders.Where(index => isTried(day, index)).Take(TriesAll ? int.MaxValue : HoldersAtATime).Count();
        var told = day.Faults.Where(fault => !known.ContainsKey(fault.Place)).Select(fault => $"\"{fault.Place}\": {fault.What}");
        var mended = known.Keys.Where(place => place.StartsWith($"{room}/")).Except(day.Faults.Select(fault => fault.Place));
        if (TriesAll) told = told.Concat(mended.Select(place => $"\"{place}\" has no fault any more"));
        Assert.True(!told.Any(), string.Join('\n', told));
    }

    /// <summary>Lost is what no finger can take again.</summary>
    enum Outcome { NotTried, Taken, Elsewhere, Lost }

    /// <summary>A room in which each try begins with everything as it was at first, so that none depends on another.</summary>
    sealed class SameDay : IDisposable
    {
        const int MostThings = 4;
        const float JustBefore = 0.25f, WellBefore = 0.5f, Near = 0.2f, HandSlack = 0.16f, Aside = 600, FrontOfFloor = 1130;

        readonly string room;
        readonly Playtime town;
        readonly Dictionary<string, byte[]> files;
        readonly List<string> steps = [];
        string rule = "";

        public SameDay(string room)
        {
            this.room = room;
            town = Script.OpenAll(Town.Open(room).KeepToTheRoom()).Restart();
            files = Directory.GetFiles(town.Folder, "*", SearchOption.AllDirectories).ToDictionary(file => file, File.ReadAllBytes);
        }

        public List<(string Place, string What)> Faults { get; } = [];

        public IEntity Holder { get; private set; } = null!;

        public IObject? Thing { get; private set; }

        /// <summary>Who stands before the holder.</summary>
        public CharacterBehaviour? Somebody { get; private set; }

        /// <summary>In the same order each time.</summary>
        public List<IEntity> Holders => town.Scene.Node.GetAllBelow<IEntity>().FindAll(holder =>
            holder is { IsHolder: true, IsResting: false, Enabled: true, MainCollider.IsLive: true } and not IEMainGround
            && holder.Node.GetAbove<CharacterPalette>() == null && InhabitantWith(holder.Node) == null
            && holder.Node.SelfAndAncestors().All(node => node.Visible));

        /// <summary>Begins anew, with the thing of that name out of the holder if it is in there.</summary>
        public void Begin(int index, string? name = null, bool mouse = false)
        {
            foreach (var (file, bytes) in files) File.WriteAllBytes(file, bytes);
            town.UseMouse(mouse).KillAndRestart().KeepToTheRoom();
            steps.Clear();
            Play("open all");
            if (mouse) Play("use mouse");
            (Holder, Thing, Somebody) = (Holders[index], name == null ? null : town.Find<IObject>(name), null);
            if (Thing?.Node.IsWithin(Holder.Node) == true) PutAside(Thing);
        }

        /// <summary>What suits it: people first for seats, then what is nearest; at last what is in it, for it may be full.</summary>
        public List<IObject> ThingsFor(IEntity taker)
        {
            var things = town.Things.Where(thing => thing is { IsStatic: false, AsLoosePart: null } && thing != Somebody
                    && !taker.Node.IsWithin(thing.Node) && thing.IsSuitedBy(taker) && town.Find<IObject>(thing.Name) == thing
                    && CanReach(thing))
                .OrderBy(thing => thing is IInhabitant != taker is IOChair or IEBed).ThenBy(thing => thing.IsHolder)
                .ThenBy(thing => thing.FinalBox.Size.X > Math.Max(taker.Width, 0.8f))
                .ThenBy(thing => Math.Abs(thing.Position.X - taker.Left))
                .ToLookup(thing => thing.Node.IsWithin(taker.Node));
            return [.. things[false].Take(MostThings), .. things[true].Take(1)];
        }

        /// <summary>The nearest grown-up comes to stand right before the holder, unless she finds a seat there.</summary>
        public bool Call()
        {
            var (ground, middle) = (Holder.OwnFloor, Holder.MainCollider.Bounds.Centre.X);
            float foot = Math.Clamp(FootOf(Holder), ground.bottomLimit + JustBefore, ground.Top) - JustBefore;
            Somebody = town.Things.OfType<CharacterBehaviour>().Where(person => person.IsGrownCharacter && CanReach(person))
                .MinBy(person => Math.Abs(person.Position.X - middle));
            if (Somebody != null) Put(Somebody, SceneLayout.ToDrawing(new(middle, foot)));
            // Whoever was carried laughs for a while, with her hands before her.
            Play("wait 4");
            return Somebody is { Parent: null };
        }

        /// <summary>With its middle on the taker's, or on another part's; people come onto a mat or a stage with their feet.</summary>
        public void LetGoOn(IObject thing, IEntity taker, IEntity? part = null)
        {
            var middle = (part ?? taker).MainCollider.Bounds.Centre;
            bool stands = thing is IInhabitant && taker is not (IOChair or IEBed);
            Vector2 Aim() => stands ? new(thing.Position.X, thing.Bottom) : thing.MainCollider.Bounds.Centre;
            var outcome = LetGo(thing, taker, carrying =>
            {
                var foot = middle - (stands ? default : Vector2.UnitY * thing.FinalBox.Size.Y / 2);
                carrying.Over(SceneLayout.ToDrawing(foot).X, SceneLayout.ToDrawing(foot).Y);
                // The box of a hat, say, is not where its picture is.
                foot = SceneLayout.ToDrawing(foot + middle - Aim());
                steps.Add(Step(thing, foot));
                carrying.Over(MathF.Round(foot.X), MathF.Round(foot.Y));
                bool isFingerInView = new Bounds(default, Units.View).Contains(carrying.Finger.Position);
                return isFingerInView && Vector2.Distance(middle, Aim()) < Near && IsSeen(taker, thing, middle) ? carrying : null;
            });
            if (outcome is Outcome.NotTried or Outcome.Taken) return;
            string place = $"{room}/{$"{Holder.Node}".Split('/', 3)[2]}{(part == null ? "" : $" {part.Name}")}";
            string told = outcome == Outcome.Lost ? $"{rule}, where no finger gets it" : rule;
            Faults.Add((place, $"{told}: ./play --scene {room} --do \"{string.Join("; ", steps)}\""));
        }

        /// <param name="over">Brings it there, or finds that a child would not.</param>
        public Outcome LetGo(IObject thing, IEntity taker, Func<Carrying, Carrying?> over)
        {
            if (thing.Node.IsWithin(taker.Node) || !CanReach(thing) || over(town.Drag(thing)) is not { } carrying) return Outcome.NotTried;
            var middle = thing.MainCollider.Bounds.Centre;
            bool isOnHer = Somebody != null && new[] { 0, -HandSlack, HandSlack }
                .Any(aside => SeenAt(middle + aside * Vector2.UnitX, thing)?.IsWithin(Somebody.Node) == true);
            bool isWellBefore = thing is IInhabitant && thing.Bottom < FootOf(taker) - WellBefore;
            int logged = town.LogLines.Count;
            carrying.Finger.Lift();
            var told = town.LogLines.Skip(logged).ToList();
            rule = told.Find(line => line.StartsWith($"{thing.Name}: ")) ?? "";
            bool Has(IEntity taker) => thing is { IsLive: true, Parent: { } parent } ? IsWith(parent, taker)
                : told.Exists(line => taker.Node.GetAllBelow<IEntity>().Exists(part => line == $"{thing.Name} handled By {part}"));
            if (isOnHer && Has(Somebody!)) return Outcome.Taken;
            // Somebody whose feet are well before a seat may mean to stand there.
            if (!Has(taker)) return isWellBefore && thing.Parent == null ? Outcome.NotTried : Outcome.Elsewhere;
            return IsFound(thing) ? Outcome.Taken : Outcome.Lost;
        }

        public void Dispose() => town.Dispose();

        /// <summary>A finger can soon take it again, perhaps after other things. What has been used up is nowhere.</summary>
        bool IsFound(IObject thing)
        {
            bool IsFoundNow() => thing is not { IsLive: true, IsStatic: false } or IOSimple { IsAway: true } || CanReach(thing);
            town.Wait(0.6f);
            if (IsFoundNow()) return true;
            var others = town.Things.Where(other => !thing.Node.IsWithin(other.Node) && !other.Node.IsWithin(thing.Node));
            foreach (var other in others.Where(other => !other.IsStatic)) other.Node.SetActive(false);
            for (int left = 20; left > 0 && !IsFoundNow(); left--) town.Wait(0.5f);
            return IsFoundNow();
        }

        /// <summary>Nothing and nobody is before it there, but for whoever was called. What lies in it may be.</summary>
        bool IsSeen(IEntity taker, IObject thing, Vector2 point)
        {
            if (SeenAt(point, thing) is not { } seen) return true;
            if (InhabitantWith(seen) is { } somebody) return somebody == Somebody?.Node;
            var whole = (taker.Node.GetAbove<IOWrapper>() ?? taker).Node;
            // Beside its picture the box shows what is behind.
            return taker == Holder && (seen.IsWithin(whole) || Depth(seen, 0) > Depth(whole, 0));
        }

        /// <summary>The foremost picture there, but for the thing itself.</summary>
        Node? SeenAt(Vector2 point, IObject thing) => SpriteRenderer.ShownBelow(town.Scene.Node)
            .Where(layer => layer.Bounds.Contains(point) && layer.tint.A > 0.3f && !layer.Node.IsWithin(thing.Node)
                && layer.Node.GetAbove<Camera>() == null && layer.Node.GetAbove<GroundShadow>() == null && layer.HasInkAt(point))
            .OrderBy(layer => Depth(layer.Node, 0)).ThenBy(layer => Depth(layer.Node, 1)).ThenBy(layer => Depth(layer.Node, 2))
            .FirstOrDefault()?.Node;

        /// <summary>Groups are drawn as a whole: that of the outermost, then of the next in that.</summary>
        static float Depth(Node node, int level) =>
            (node.SelfAndAncestors().Reverse().Where(group => group.IsGroup).ElementAtOrDefault(level) ?? node).Position.Z;

        static Node? InhabitantWith(Node part) => part.SelfAndAncestors().FirstOrDefault(node => node.Get<IInhabitant>() != null);

        /// <summary>It is a part of that, or something that stands on it.</summary>
        static bool IsWith(IEntity? one, IEntity taker) => one != null && (one.Node.IsWithin(taker.Node) || IsWith(one.Parent, taker));

        static float FootOf(IEntity holder) => ((IEntity?)holder.Node.GetAbove<IOWrapper>() ?? holder).Bottom;

        bool CanReach(IObject thing) => town.TryReach(thing, toCarry: true) != null;

        void PutAside(IObject thing) => Put(thing, new(SceneLayout.ToDrawing(thing.Position.AsVector2()).X + Aside, FrontOfFloor));

        void Put(IObject thing, Vector2 foot)
        {
            if (CanReach(thing)) Play(Step(thing, foot));
        }

        void Play(string step)
        {
            steps.Add(step);
            Script.Play(town, step);
        }

        static string Step(IObject thing, Vector2 foot) =>
            string.Create(CultureInfo.InvariantCulture, $"drag {thing.Name} {foot.X:0} {foot.Y:0}");
    }
}
