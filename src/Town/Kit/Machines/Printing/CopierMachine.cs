using Wuvi.Kit.Stacks;

namespace Wuvi.Kit.Machines.Printing;

/// <summary>
/// A copier: a sheet of paper that is laid under its open lid comes out printed. Its clips are "anim0", at rest, and "anim1", printing.
/// </summary>
public sealed class CopierMachine : IOTapTarget
{
    const float SecondsToLookAtIt = 1, SecondsToShut = 0.4f, SecondsOfPrinting = 2, SecondsToAdmire = 5;

    /// <summary>Where the sheet lies.</summary>
    [Own] public Node slot = null!;

    /// <summary>Where the print comes out.</summary>
    [Own] public OutputSlot paperSlot = null!;

    /// <summary>The printed sheet that comes out.</summary>
    public Template printPaper = null!;

    /// <summary>The lid: state 0 is shut, 1 open.</summary>
    [Own] public IOSimpleTap doorisclosed = null!;

    /// <summary>Heard while it prints; left out, a copier.</summary>
    [SoundKey] public string? printingSound = "printer machine";

    [Own] Animator? anim;
    Link<IOStack> child;
    TimedTask? cor;

    public override bool IsHolder => true;

    public override Aim Aim => Aim.Into;

    public override void Init()
    {
        base.Init();
        (id, anim) = (ID.COPIER_MACHINE, Get<Animator>());
    }

    /// <summary>A child tries anything that is flat; other piles have nothing to do with it.</summary>
    public override bool Suits(IObject thing) => thing is IOStack { stackCategory: StackObjects.Paper };

    public override bool Accepts(IObject thing) => doorisclosed.CurrentState == 1 && cor is not { IsRunning: true };

    /// <summary>The last print makes room for the next.</summary>
    protected override void Receive(IObject thing)
    {
        if (paperSlot.Thing is { } before) this.LetFallBefore(before);
        Lay((IOStack)thing, atOnce: false);
    }

    public override void PutBack(IObject thing) => Lay((IOStack)thing, atOnce: true);

    public void PlayPrintingSound() => iSystem.Audio.PlayOneShot(printingSound);

    /// <summary>Shuts the open lid, or opens the shut one.</summary>
    public void ChangingState()
    {
        doorisclosed.StepOn();
    }

    /// <summary>For clips' events: shows the slot only while the lid is shut.</summary>
    public void Printerdoor() => slot.Show(doorisclosed.CurrentState == 0);

    public override JsonNode? ToJSON(JsonNode? node = null)
    {
        node = base.ToJSON(node).WithChild(child.Value);
        if (cor is { IsRunning: true } && child.Value == null) (node ??= new JsonObject())["opens"] = true;
        return node;
    }

    /// <summary>A sheet that was left in it is printed now, and a lid that was about to open does so.</summary>
    public override void FromJSON(JsonNode? node)
    {
        if (node.Flag("opens")) cor = Run(Finish());
        if (node.Entry("child") is not { } item) return;
        iSystem.RestoreHeld(item, thing =>
        {
            if (thing is IOStack) PutBack(thing);
            else thing.OnReleased();
        });
    }

    protected override void Check(SettingsCheck check)
    {
        base.Check(check);
        check.NeedsClip(nameof(printPaper), Get<Animator>(), "anim0", "anim1");
    }

    /// <summary>No finger gets it back: it is as good as printed. What lies on it, of a pile, hops to the floor.</summary>
    void Lay(IOStack sheet, bool atOnce)
    {
        if (sheet.childObj is { } rest) this.LetFallBefore(rest);
        child = sheet;
        sheet.SetParent(this, slot);
        sheet.GlideOnto(default, atOnce);
        sheet.ToggleAllColliders(false);
        cor = Run(Print());
    }

    /// <summary>Under the shut lid the sheet gives way to the print in one tick, so that no file has both.</summary>
    Steps Print()
    {
        yield return Wait.Seconds(SecondsToLookAtIt);
        if (doorisclosed.CurrentState == 1) ChangingState();
        yield return Wait.Seconds(SecondsToShut);
        anim?.Play("anim1");
        PlayPrintingSound();
        yield return Wait.Seconds(SecondsOfPrinting);
        child.Value?.DestroySceneObject();
        child = null;
        paperSlot.Give(printPaper);
        yield return Wait.For(Finish());
    }

    Steps Finish()
    {
        yield return Wait.Seconds(SecondsToAdmire);
        if (doorisclosed.CurrentState == 0) ChangingState();
        anim?.Play("anim0");
    }
}
