namespace Wuvi.Characters.Wearables;

/// <summary>The swim ring. Its layers lie at the depths of a back and a belly, so that its wearer comes between them.</summary>
public sealed class IOFloatingTube : Wearable
{
    protected override int Kind => ID.FLOATINGTUBE;

    public override void Init()
    {
        base.Init();
        onReleaseFilter.RemoveInteractors(ID.CHAIR);
    }

    /// <summary>Whatever is shown anew is made one group, as when its wearer comes out of the drawer.</summary>
    public override void OnRegistered()
    {
        base.OnRegistered();
        ShowWorn(IsWorn);
    }

    protected override void ShowWorn(bool isWorn) => Node.IsGroup = !isWorn;
}

public sealed class WaistWearHandler(CharacterBehaviour character) : AnchorHandler<IOFloatingTube>(character, "waist");
