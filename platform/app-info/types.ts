/** What the app knows of itself and of the device it runs on; "" or null where unknown. */
export interface AppInfo {
  readonly applicationId: string | null;
  /** As the phone shows it under the app's icon. */
  readonly name: string | null;
  readonly version: string;
  readonly nativeVersion: string | null;
  readonly versionCode: string | null;
  readonly updateChannel: string | null;
  /** Whether this build has what Android pushes need. */
  readonly isPushConfigured: boolean;
  /** Under which the platform's push service knows the app. */
  readonly pushProjectId: string | null;
  /** The channel that the app configuration names. */
  readonly configuredChannel: string | null;
  /** Of the links that this build of the app opens; "" where it has none. */
  readonly linkScheme: string;
  readonly osName: string;
  readonly osVersion: string;
  readonly deviceModel: string;
  readonly brand: string;
  readonly manufacturer: string;
  /** Language tag of the device's first locale. */
  readonly locale: string;
  readonly timeZone: string;
  readonly androidApiLevel: number | null;
  readonly isPhysicalDevice: boolean;
  /** In bytes. */
  readonly totalMemory: number | null;
  readonly cpuArchitectures: readonly string[];
}
