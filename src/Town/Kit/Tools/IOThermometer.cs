/*
 * Shows a made-up reading from the moment it enters a character until it leaves, when the label
 * returns to its cold text.
 */
namespace Wuvi.Kit.Tools;

/// <summary>A thermometer. Held against somebody, it shows how warm they are.</summary>
public sealed class IOThermometer : IOSimple
{
    const string Cold = "0 ";

    /// <summary>The number on it.</summary>
    [Own] public Label temperature = null!;

    public override void Init()
    {
        base.Init();
        id = ID.THERMOMETER;
        onReleaseFilter.AddInteractors(ID.CHARACTER);
        temperature.text = Cold;
    }

    public override bool OnHoverEnter(IEntity interactor)
    {
        if (interactor is not IObject { IsCharacter: true }) return base.OnHoverEnter(interactor);
        // Drawn once per entry, so the number holds still during a hover; Next leaves out its
        // upper bound, giving 95 to 98.
        temperature.text = $"{Stage.Random.Next(95, 99)} ";
        return true;
    }

    public override void OnHoverExit(IEntity interactor)
    {
        if (interactor is IObject { IsCharacter: true }) temperature.text = Cold;
        base.OnHoverExit(interactor);
    }
}
