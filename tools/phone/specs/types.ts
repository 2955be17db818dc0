/** What the phone's native side offers, as the packages' own sources tell it. */
export type NativeSpecs = {
  turbo: Record<string, TurboModuleSpec>;
  annotatedViews: Record<string, AnnotatedViewSpec>;
  expo: Record<string, ExpoModuleSpec>;
  nitro: Record<string, NitroObjectSpec>;
  /** Functions that C++ puts on one object each, for React and two libraries. */
  viewTree: string[];
  worklets: string[];
  animations: string[];
  /** Globals that types and browsers know, and the phone's engine doesn't. */
  browserNames: string[];
  viewProperties: string[];
};

/** Types as the native specs name them, such as "String" or "Double?". */
export type TurboMethod = { params: string[]; returns: string };

export type TurboModuleSpec = { isOnAndroid: boolean; methods: Record<string, TurboMethod> };

/** A view of an older library, which tells the app its properties only when it is first drawn. */
export type AnnotatedViewSpec = {
  /** Java types by name. */
  properties: Record<string, string>;
  events: string[];
};

export type ExpoFunction = {
  /** Kotlin types; null where the reader can't tell them. */
  params: string[] | null;
  isAsync: boolean;
  isStatic: boolean;
};

export type ExpoDefinition = {
  /** Where it differs from the Kotlin class. */
  name?: string;
  functions: Record<string, ExpoFunction>;
  /** Constants, properties, and the properties of a view. */
  properties: string[];
  events: string[];
  constructorParams?: string[] | null;
};

export type ExpoModuleSpec = ExpoDefinition & {
  classes: Record<string, ExpoDefinition>;
  views: Record<string, ExpoDefinition>;
};

export type NitroObjectSpec = {
  /** C++ types by method. */
  methods: Record<string, string[]>;
  getters: string[];
};
