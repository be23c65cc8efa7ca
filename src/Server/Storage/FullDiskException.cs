namespace Quillmoor.Server;

public sealed class FullDiskException(Exception? cause = null) : IOException("The disk is full: nothing more can be stored.", cause);
