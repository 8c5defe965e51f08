using Mossmere.Stage;

namespace Mossmere.Workshop;

/// A and B do nothing: they show how a component comes by a field of its base.
public class A : Component
{
    public string str = "qwer";
}

public sealed class B : A;
