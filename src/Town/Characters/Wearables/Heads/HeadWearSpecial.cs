namespace Wuvi.Characters.Wearables.Heads;

/// <summary>The vanishing hat: of its wearer only the eyes are left.</summary>
public sealed class HeadWearSpecial : HeadGearAdvance
{
    protected override int Kind => ID.HEAD_WEAR_SPECIAL;

    public override void OnPutOn(CharacterBehaviour person, bool atOnce)
    {
        base.OnPutOn(person, atOnce);
        person.InVisible(atOnce);
    }

    protected override void OnTakenOff(CharacterBehaviour person)
    {
        base.OnTakenOff(person);
        person.Visible();
    }
}
