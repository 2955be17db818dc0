import type { Device } from './Device';
import type { Callback, Realm } from './Realm';
import type { Report } from './Report';
import type { NativeSpecs } from './specs/types';
import type { Timers } from './Timers';

export type AppStatus = 'active' | 'background';

/** Functions, constants and classes by their native names. */
export type Members = Record<string, unknown>;

/** What a service does on the phone, by the kind and name of its native modules. */
export type NativeHalf = {
  /** React Native's modules. */
  turbo?: Record<string, Members>;
  /** Expo's; a class stands for the objects that the app makes of it. */
  expo?: Record<string, Members>;
  /** Nitro's objects: each is made when the app asks for it. */
  nitro?: Record<string, () => object>;
};

/** What opened the app: its icon, a link or a notification. */
export type Launch = { link: string | null; tapped: object | null };

/** One run of the app, as the services see it. */
export type AppRun = {
  /** What outlives the run. */
  device: Device;
  specs: NativeSpecs;
  realm: Realm;
  timers: Timers;
  report: Report;
  launch: Launch;
  status: AppStatus;
  setStatus(status: AppStatus): void;
  untilInFront(): Promise<void>;
  /** Before each write to what outlives the run: the journey may want it to end there. */
  countWrite(): void;
  /** Does it when the run is over. */
  whenEnded(work: () => void): void;
  /** Notes what fails the journey and gives the error that the app gets. */
  fault(message: string): Error;
  /** Tells the app something through React Native, such as `hardwareBackPress`. */
  tell(event: string, value?: unknown): void;
  /** Lets an Expo module tell the app something. */
  emit(module: string, event: string, value?: unknown): void;
  /** Lets one of Expo's objects tell it. */
  emitFrom(target: object, event: string, value?: unknown): void;
  /** Gives the app an object of a class that an Expo module has. */
  makeShared(module: string, name: string, half: object): object;
  /** Gives the app an object of Nitro's that another one has made. */
  makeHybrid(name: string, half: object): object;
  /** Puts the system's question for a finger before the app; whether it was the owner's. */
  askOwner(): Promise<boolean>;
  /** Takes the start picture away. */
  uncover(): void;
};

/** A module of `modules/`; it is asked anew at each start of the app. */
export type Service = (run: AppRun) => NativeHalf;

export const isFunction = (value: unknown): value is Callback => typeof value === 'function';
