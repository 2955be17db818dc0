/*
 * Builds a call controller on scripted ports, so that a test can play calls without a network or a
 * device. The scripted ports share one wait function, which logs a name and then asks a hook that
 * the test may replace, so a test can delay or fail a chosen answer. Signing in publishes a
 * payload that allows private calls, and this has to happen before the controller is made and run.
 * The object handed back is the live world that the ports read, together with the logs and
 * shortcuts for looking at the state.
 */
import type { AudioRouteState } from '@/im/rtc/sound/audioRouteState';
import { firstNativeImState } from '@/im/session/firstNativeImState';
import { createNativeImStore } from '@/im/session/nativeImStore';
import { messagingPayload } from '@/im/session/testing/signIn';
import { CallController } from '../CallController';
import type { CallPorts } from '../callPorts';
import { runCalls } from '../runCalls';
import { ScriptedCallService } from './ScriptedCallService';
import { ScriptedMediaSession } from './ScriptedMediaSession';

/** A phone of "me", with all that its calls need, under the timers of the test. */
export function playCalls(openMedia?: CallPorts['openMedia']) {
  /** Every answer that was waited for, in order. */
  const waits: string[] = [];
  // The ports read these fields at the moment of use, so a test can replace them in the middle of
  // a call.
  const world = {
    /** Happens while the answer is on its way; what it throws becomes of it. */
    atWait: (_name: string, _index: number): unknown => undefined,
    route: { availableOutputs: ['speaker', 'earpiece'], selectedOutput: null } as AudioRouteState,
    tellRoute: (_route: AudioRouteState) => {},
  };
  // The name is logged before the hook runs, so the hook gets the index of its own entry, 0 for
  // the first wait. A hook that throws rejects the waiting port, and one that returns a promise
  // holds it back.
  const pass = async (name: string) => {
    waits.push(name);
    await world.atWait(name, waits.length - 1);
  };

  const first = firstNativeImState();
  const { session } = first;
  const im = createNativeImStore(first);
  const signIn = (userId: string) => {
    const payload = { ...messagingPayload(userId), permissions: { privateCallEnabled: true } };
    // Raised at each sign-in, even of the same user, so that a repeated one still counts as a new
    // login.
    session.generationRef.current += 1;
    session.payloadRef.current = payload;
    im.publish({ ...im.getSnapshot(), payload });
  };
  signIn('me');

  const service = new ScriptedCallService(pass);
  const rooms: ScriptedMediaSession[] = [];
  const ports: CallPorts = {
    session,
    mayCall: () => true,
    refreshRights: () => void pass('rights'),
    service: service.port,
    openMedia:
      openMedia ??
      ((_userId, _isCurrent, onState) => {
        const room = new ScriptedMediaSession(pass, onState);
        rooms.push(room);
        return room;
      }),
    sound: {
      getAudioRouteState: async () => {
        await pass('route');
        return world.route;
      },
      selectAudioOutput: async (output) => {
        await pass(`output ${output}`);
        // 'default' is stored as null and 'speaker' as itself. Listeners hear nothing of it; a
        // test tells them with tellRoute.
        world.route = { ...world.route, selectedOutput: output === 'default' ? null : output };
      },
      subscribeAudioRouteChanges: (listener) => {
        world.tellRoute = (route) => {
          world.route = route;
          listener(route);
        };
        return () => {
          world.tellRoute = () => {};
        };
      },
    },
    requirePermissions: () => pass('permissions'),
  };
  const controller = new CallController(ports);
  const { store, actions } = controller;
  /** The calls that came up on this phone, each time anew. */
  const shown: string[] = [];
  let shownId: string | undefined;
  store.subscribe(() => {
    const callId = store.getState().active?.session.callId;
    if (callId && callId !== shownId) shown.push(callId);
    // Falls back to undefined when no call is active, so the same id coming up again is listed a
    // second time.
    shownId = callId;
  });
  const stop = runCalls(controller, im);
  // Object.assign returns world itself. With a copy, a hook set on the result would never reach
  // the ports.
  return Object.assign(world, {
    waits,
    signIn,
    service,
    rooms,
    controller,
    actions,
    stop,
    shown,
    state: () => store.getState(),
    stage: () => store.getState().active?.stage ?? 'none',
    // Holds only once the built-in openMedia has made a room; before that there is none to return.
    room: () => rooms.at(-1) as ScriptedMediaSession,
  });
}

export type PlayedCalls = ReturnType<typeof playCalls>;

export const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);
