/*
 * Steers a live room's sound in one of two modes, and `manual` decides which. Without a choice,
 * `sync` runs a single loop that reads the route and applies the best output. A choice stops that
 * loop and remembers what it replaces until the router has accepted it. Router events report
 * devices that went away, which can end a choice, and lead to a new `sync`. `release` ends the
 * events first and then waits for what is still running.
 */
import { captureError } from '@/api/log/captureError';
import type { CallAudio } from '@/platform/call-audio/types';
import {
  type AudioOutput,
  type AudioRouteState,
  DEVICE_OF_OUTPUT,
  parseAndroidRouteState,
  unavailable,
} from './audioRouteState';

interface ManualChoice {
  readonly output: AudioOutput;
  /** It is still being applied. */
  isPending: boolean;
  /** Its device went away. */
  isRemoved: boolean;
  /** What it replaces; comes back when it can't be applied. */
  previous: ManualChoice | null;
}

/** Asks the router how things are. */
export async function readRoute(router: CallAudio): Promise<AudioRouteState> {
  return parseAndroidRouteState(await router.chooseRoute(''));
}

async function chooseOutput(router: CallAudio, output: AudioOutput): Promise<AudioRouteState> {
  return parseAndroidRouteState(await router.chooseRoute(DEVICE_OF_OUTPUT[output]));
}

/** Fails when the output isn't among the phone's. */
export async function requireOutput(router: CallAudio, output: AudioOutput): Promise<void> {
  const { availableOutputs } = await chooseOutput(router, output);
  // Looks at the available outputs, not the selected one, so a switch that is still under way
  // passes.
  if (!availableOutputs.includes(output)) throw unavailable();
}

/**
 * Where the sound of a live room goes: to connected headphones or else the loudspeaker, until the
 * user chooses. It asks anew after each wait whether it still counts.
 */
export class LiveAudioRoute {
  private isActive = true;
  private manual: ManualChoice | null = null;
  /** Chosen here, and not yet confirmed by the router. */
  private pendingOutput: AudioOutput | null = null;
  /**
   * Something was asked for since the loop's last reading, so it goes round once more.
   */
  private isDirty = false;
  private needsRepair = false;
  private syncing: Promise<void> | null = null;
  private repairing: Promise<void> | null = null;
  private readonly endEvents: () => void;

  constructor(private readonly router: CallAudio) {
    this.endEvents = router.onRouteChange((state) => {
      this.follow(state).catch((error) =>
        captureError(error, { operation: 'rtc_live_audio_route_changed' }),
      );
    });
  }

  /** Applies what is best now, a repair also when the router has it selected. */
  sync(isRepair = false): Promise<void> {
    if (!this.isAutomatic) return Promise.resolve();
    // Set also while the loop runs: three calls during one reading share its promise and cause one
    // more round. `||=` keeps a repair from being lost to a plain call after it.
    this.isDirty = true;
    this.needsRepair ||= isRepair;
    // With `isDirty` set, `applyBest` gets to its first wait before this assignment. If it could
    // end without waiting, its `finally` would clear the field too early and a settled promise
    // would stay here.
    this.syncing ??= this.applyBest();
    return this.syncing;
  }

  /** Takes the sound back after something else has used the phone's audio. */
  repair(): Promise<void> {
    const { manual } = this;
    if (!manual) return this.sync(true);
    // `choose` is applying it already.
    if (manual.isPending) return Promise.resolve();
    this.repairing ??= this.repairManual(manual);
    return this.repairing;
  }

  async choose(output: AudioOutput): Promise<void> {
    const replaced = this.manual;
    // `previous` is null or a confirmed choice. With the headset confirmed, a tap on the speaker
    // and another on the earpiece before the speaker is confirmed leave the headset as `previous`.
    const choice: ManualChoice = {
      output,
      isPending: true,
      isRemoved: false,
      previous: replaced?.isPending ? replaced.previous : replaced,
    };
    this.manual = choice;
    this.pendingOutput = null;
    try {
      await requireOutput(this.router, output);
      // `follow` may have seen the device go during the wait.
      if (choice.isRemoved) throw unavailable();
      choice.isPending = false;
      choice.previous = null;
    } catch (error) {
      // A failure to restore is only reported; the caller gets the error of its own choice.
      await this.takeBack(choice).catch((failure) =>
        captureError(failure, { operation: 'rtc_audio_route_restore' }),
      );
      throw error;
    }
  }

  async chooseAutomatically(): Promise<void> {
    this.clearManual();
    await this.sync();
  }

  async release(): Promise<void> {
    // Comes first, so that running work stops at its next check instead of being waited for
    // through further rounds.
    this.isActive = false;
    this.endEvents();
    const running = await Promise.allSettled([this.syncing, this.repairing]);
    for (const end of running) {
      if (end.status === 'rejected') {
        captureError(end.reason, { operation: 'rtc_audio_route_drain' });
      }
    }
  }

  private get isAutomatic(): boolean {
    return this.isActive && !this.manual;
  }

  private async applyBest(): Promise<void> {
    try {
      while (this.isAutomatic && this.isDirty) {
        // Both flags are taken before the reading. Cleared after it, they would swallow a `sync`
        // that came in between.
        const isRepair = this.needsRepair;
        this.isDirty = false;
        this.needsRepair = false;
        const state = await readRoute(this.router);
        if (this.isAutomatic) await this.apply(bestOutput(state), state, isRepair);
      }
    } finally {
      this.syncing = null;
    }
  }

  private async apply(
    best: AudioOutput,
    { selectedOutput }: AudioRouteState,
    isRepair: boolean,
  ): Promise<void> {
    if (selectedOutput === best && !isRepair) {
      this.pendingOutput = null;
      return;
    }
    // The router tells once it is there.
    if (this.pendingOutput === best) return;
    // Stays set while a Bluetooth link is being made, so router events in the meantime don't ask
    // for it again. It goes once the router has Bluetooth selected or the device disappears.
    this.pendingOutput = best;
    try {
      const after = await chooseOutput(this.router, best);
      if (!this.isAutomatic) return;
      const isApplied = after.selectedOutput === best;
      // A Bluetooth link takes some seconds.
      if (!isApplied && best === 'bluetooth') return;
      if (!isApplied) throw new Error('RTC_AUDIO_ROUTE_NOT_APPLIED');
      this.pendingOutput = null;
    } catch (error) {
      this.pendingOutput = null;
      throw error;
    }
  }

  /** Devices were connected or went away. */
  private async follow(value: unknown): Promise<void> {
    if (!this.isActive) return;
    const { manual } = this;
    let state: AudioRouteState;
    try {
      state = parseAndroidRouteState(value);
    } catch (error) {
      captureError(error, { operation: 'rtc_live_audio_route_event' });
      // Without a choice `sync` reads the route itself. With one, the reading is done here, and
      // dropped if the choice has changed meanwhile.
      if (!manual) return this.sync();
      state = await readRoute(this.router);
      if (!this.isActive || this.manual !== manual) return;
    }
    const isGone = (output: AudioOutput) => !state.availableOutputs.includes(output);
    // Otherwise a headset that drops out while linking and then returns would count as already
    // asked for.
    if (this.pendingOutput && isGone(this.pendingOutput)) this.pendingOutput = null;
    if (manual?.previous && isGone(manual.previous.output)) manual.previous.isRemoved = true;
    if (manual && isGone(manual.output)) {
      manual.isRemoved = true;
      // A pending choice is left to `choose`, which finds `isRemoved`, fails and restores the
      // previous one.
      if (!manual.isPending) this.clearManual();
    }
    await this.sync();
  }

  /**
   * Selects the chosen output again. If it is missing before or after that, the choice is given up
   * and the best output is applied as a repair.
   */
  private async repairManual(manual: ManualChoice): Promise<void> {
    const isCurrent = () => this.isActive && this.manual === manual;
    const isThere = ({ availableOutputs }: AudioRouteState) =>
      availableOutputs.includes(manual.output);
    try {
      const state = await readRoute(this.router);
      if (!isCurrent()) return;
      if (isThere(state)) {
        const after = await chooseOutput(this.router, manual.output);
        if (!isCurrent() || isThere(after)) return;
      }
      this.clearManual();
      await this.sync(true);
    } finally {
      this.repairing = null;
    }
  }

  private async takeBack(choice: ManualChoice): Promise<void> {
    // A newer choice has taken over and carries its own `previous`.
    if (!this.isActive || this.manual !== choice) return;
    const { previous } = choice;
    if (!previous || previous.isRemoved) return this.chooseAutomatically();
    this.manual = previous;
    // The router may have moved during the failed attempt, so the restored choice is selected
    // anew.
    await this.repair();
  }

  /**
   * Has to come before a `sync`, which does nothing while a choice stands.
   */
  private clearManual(): void {
    this.manual = null;
    this.pendingOutput = null;
    this.router.routeAutomatically();
  }
}

function bestOutput({ availableOutputs }: AudioRouteState): AudioOutput {
  // Bluetooth wins over a wired headset when both are there. The earpiece is never picked: speaker
  // and earpiece alone give the speaker.
  const headphones = (['bluetooth', 'headset'] as const).find((output) =>
    availableOutputs.includes(output),
  );
  return headphones ?? 'speaker';
}
