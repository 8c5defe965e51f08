using Mossmere.Workshop;

return args switch
{
    ["check"] => Check.Run(),
    ["bake"] => Bake.Run(),
    ["bake", "--verify"] => Bake.Run(verify: true),
    _ => 2,
};
