/*
 * Lets a hat be dropped on a hat holder as well as on a character, whose handler hangs it on the
 * "headWear" joint.
 */
namespace Wuvi.Characters.Wearables;

/// <summary>A hat.</summary>
public class HeadWear : Wearable
{
    protected override int Kind => ID.HEAD_WEAR;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.AddInteractors(ID.HAT_HANDLER);
    }
}

public sealed class HeadWearHandler(CharacterBehaviour character) : AnchorHandler<HeadWear>(character, "headWear");
