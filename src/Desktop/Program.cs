if (args is ["pack", var from, var into])
{
    BundleMaker.Make(from, into);
    return 0;
}
return Desktop.Run(args);
