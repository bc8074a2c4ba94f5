/*
 * Tries the furniture of each package in a running room, one template at a time, and measures what
 * can be seen instead of trusting its settings. One test seats a person, hands her an apple and
 * compares photographs with and without it. The other hangs a marker on each holder that a looping
 * animation may carry, and compares where the marker is drawn with where it really is. Both take
 * away what they made and let a tick pass, so that nothing is left over for the next trial.
 */
using SkiaSharp;
using Wuvi.Characters;

namespace Wuvi.Tests.Content;

/// <summary>Covers all seats, also those that are added later.</summary>
public class EverySeat
{
    /// <summary>
    /// The photographs are 384 by 216 pixels; the least part is in percent, as ShareSeen gives it.
    /// </summary>
    const int Width = 384, Height = 216, LeastPartSeen = 10;

    /// <summary>Half of the least that a finger can touch.</summary>
    const float MostAside = 0.4f;

    /// <summary>Nobody is on board then.</summary>
    static readonly (string Template, string Clip)[] travelsEmpty = [("airport/ladybird-copter", "homewards")];

    /// <summary>A toy that is let go before a vehicle would be gone, in the hand of whoever sits behind its hull.</summary>
    [SideBySide]
    [MemberData(nameof(EveryTemplate.Packages), MemberType = typeof(EveryTemplate))]
    public void Nobody_takes_a_thing_into_a_hand_that_cannot_be_seen(string package)
    {
        using var town = Fixtures.OpenRoom("\"fixed\": []");
        var content = town.Stage.Content;
        town.Scene.Camera.orthographicSize = 2;
        foreach (var asset in content.Files.All(AssetKind.Template)
            .Where(asset => asset.Package == package && !Fixtures.Bases.Contains(asset.Guid)))
        {
            var template = content.FindTemplate(asset.Guid)!;
            if (template.Root.GetBelow<IOChair>(includeInactive: true) == null) continue;
            // What can be carried is made as it is; anything else, even without an IObject, gets a
            // wrapper so that it can stand in the room.
            var furniture = template.Get<IObject>() is { IsStatic: false } loose
                ? town.Scene.Make(loose, new(10, 0, 0)) : town.Scene.Make(IOWrapper.Around(template, "trial"), new(10, 0, 0));
            town.Tick(5);
            foreach (var seat in furniture.Node.GetAllBelow<IOChair>())
            {
                var sitter = (CharacterBehaviour)town.Scene.Make(content.FindTemplate("people/ana")!.Get<IObject>()!, seat.Position);
                // A seat that does not take her, or in which less than one percent of her shows,
                // is passed over: the loop then gets no hands.
                bool sits = sitter.SimulateInteractionWith(seat) && ShareSeen(town.Wait(0.5f), sitter) > 0;
                foreach (var hand in sits ? sitter.Hands : [])
                {
                    var apple = town.Scene.Make(content.FindTemplate("food/apple")!.Get<IObject>()!, new(3, 0, 0));
                    string missing = hand.IsLeftHand ? nameof(IOChair.hidesLeftHand) : nameof(IOChair.hidesRightHand);
                    // A hand that refuses the apple passes too, for nothing can vanish in it. The
                    // wait comes before the photographs, so they show the apple after it has had
                    // time to settle.
                    if (hand.OnHandleInteractee(apple))
                        Assert.True(ShareSeen(town.Wait(0.7f), apple) >= LeastPartSeen,
                            $"{asset.Guid}: \"{seat.Name}\" needs \"{missing}\"");
                    apple.DestroySceneObject();
                    town.Tick();
                }
                sitter.DestroySceneObject();
                town.Tick();
            }
            furniture.DestroySceneObject();
            town.Tick();
        }
    }

    /// <summary>A clip moves only the picture; "GoesWithItsClip" takes along what fingers find.</summary>
    [SideBySide]
    [MemberData(nameof(EveryTemplate.Packages), MemberType = typeof(EveryTemplate))]
    public void What_goes_round_and_round_has_its_rider_where_that_is_seen(string package)
    {
        var content = Playtime.SharedContent;
        var carriers = content.Files.All(AssetKind.Template)
            .Where(asset => asset.Package == package && !Fixtures.Bases.Contains(asset.Guid))
            .Select(asset => content.FindTemplate(asset.Guid)!)
            .Where(template => template.Root.GetAllBelow<Animator>().Exists(CarriesRoundAndRound)).ToList();
        // Most of the work is the room, so it is opened only if there is something to try.
        if (carriers.Count == 0) return;
        using var town = Town.Open(Fixtures.Workshop);
        foreach (var template in carriers)
        {
            var furniture = town.Scene.Make(IOWrapper.Around(template, "trial"), new(16, 2, 0));
            // Each marker is a child of its holder, in the middle of the collider's shape, and so
            // shares whatever moves that holder.
            var riders = furniture.Node.GetAllBelow<IEntity>().FindAll(entity => entity.IsHolder).ConvertAll(holder =>
                new Node("rider", holder.Node) { LocalPosition = new(holder.MainCollider.shape.Bounds.Centre, 0) }.Add<SpriteRenderer>());
            foreach (var animator in furniture.Node.GetAllBelow<Animator>().FindAll(CarriesRoundAndRound))
                foreach (string clip in animator.clips.Clips.Values.Where(clip => clip.Loops).Select(clip => clip.Name))
                {
                    if (travelsEmpty.Contains((template.Guid, clip))) continue;
                    animator.Restart(clip);
                    // One whole round is followed tick by tick, since a rider may stray only
                    // halfway. It ends early if another clip takes over, which is then not blamed
                    // on this one.
                    for (int left = Stage.TicksIn(animator.Length); left > 0 && animator.CurrentClip == clip; left--)
                    {
                        town.Tick();
                        var lost = riders.Find(rider => Vector2.Distance(rider.SeenBounds.Centre, rider.Bounds.Centre) > MostAside);
                        Assert.True(lost == null,
                            $"{template.Guid}: \"{clip}\" moves \"{lost?.Node.Parent!.Name}\", which needs \"GoesWithItsClip\"");
                    }
                }
            furniture.DestroySceneObject();
            town.Tick();
        }
    }

    /// <summary>
    /// Targets and channels are paired by their order. This only picks candidates: the channel that
    /// moves a holder need not belong to the looping clip, and the test itself measures each of
    /// those.
    /// </summary>
    static bool CarriesRoundAndRound(Animator animator) => animator.clips.Clips.Values.Any(clip => clip.Loops)
        && animator.targets.Zip(animator.clips.Channels).Any(moved => moved.Second.Aspect is Aspect.Move or Aspect.Turn
            && moved.First.GetAllBelow<IEntity>().Exists(entity => entity.IsHolder));

    /// <summary>In percent.</summary>
    static int ShareSeen(Playtime town, IObject thing)
    {
        // Compares what the thing changes in the full picture with what it changes when drawn
        // alone. If it covers 400 pixels alone and 39 of them change in the room, 3900 / 400 gives
        // 9, which is too little for an apple; 40 would give 10 and pass. A thing that draws
        // nothing gives 0, as the divisor is at least 1.
        var camera = town.Scene.Camera;
        camera.Node.Position = new(thing.MainCollider.Bounds.Centre, camera.Node.Position.Z);
        SKBitmap Photo(Node? only = null)
        {
            using var photo = camera.Photograph(Width, Height, only);
            return SKBitmap.FromImage(photo);
        }
        using SKBitmap alone = Photo(thing.Node), with = Photo();
        // No tick may pass between the four photographs, or other movement would count as part of
        // the thing. The alpha goes back to 1 afterwards because the sitter is still needed.
        thing.Node.Flourish.Alpha = 0;
        using SKBitmap nothing = Photo(thing.Node), without = Photo();
        thing.Node.Flourish.Alpha = 1;
        return 100 * Difference(with, without) / Math.Max(1, Difference(alone, nothing));
    }

    /// <summary>
    /// Any change of colour counts, however faint. Pixels are paired by position, so both pictures
    /// must have the same size.
    /// </summary>
    static int Difference(SKBitmap one, SKBitmap other) => one.Pixels.Zip(other.Pixels).Count(pair => pair.First != pair.Second);
}
