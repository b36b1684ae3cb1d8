/*
 * Fixes each scope's number explicitly, so reordering names changes no value.
 */
using System;

namespace TarvFramework;

public enum UseBlockScope { Single = 0, Type = 1, RootType = 2, All = 3 }
