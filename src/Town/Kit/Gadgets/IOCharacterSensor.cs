using Wuvi.Characters;

namespace Wuvi.Kit.Gadgets;

/// <summary>Plays "anim1" while anybody is carried through its box, and "anim0" when the last has left.</summary>
public sealed class IOCharacterSensor : IEntity, ISensesCharacters
{
    int passers;

    public override void Init() => id = ID.BULB;

    public void OnCharacterEnter() => Show(++passers);

    public void OnCharacterExit() => Show(--passers);

    void Show(int count) => Node.GetAbove<Animator>()?.Play(count > 0 ? "anim1" : "anim0");
}
