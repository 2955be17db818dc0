/*
 * Runs the route parser and the audio session against a test phone, whose fields the tests set and
 * read back. connect() changes the devices, announces the new route and waits, so that the
 * session's answer shows in phone.selected. The phone and the session outlast a test, so the one
 * is reset before each test and the other stopped after it.
 */
import {
  countCallAudioListeners,
  testCallAudio as phone,
  resetCallAudio,
  tellCallAudioRoute,
} from '@/platform/call-audio/callAudio.node';
import type { CallAudioDevice } from '@/platform/call-audio/types';
import { parseAndroidRouteState } from './audioRouteState';
import { audioSession } from './audioSession';

/**
 * A timer fires after the promise callbacks that are already queued, so a reaction to a route
 * message that waits for nothing longer is done by then.
 */
const settle = () => new Promise<void>((resolve) => setTimeout(resolve));

/** As the phone tells it: the newest choice and the devices that are there now. */
async function connect(...headphones: CallAudioDevice[]): Promise<void> {
  phone.devices = ['SPEAKER_PHONE', 'EARPIECE', ...headphones];
  // A selected device that isn't in the list would be refused by the parser. When Bluetooth goes,
  // the phone therefore reports NONE until the session chooses anew.
  if (!phone.devices.includes(phone.selected as CallAudioDevice)) phone.selected = 'NONE';
  tellCallAudioRoute();
  await settle();
}

beforeEach(resetCallAudio);
afterEach(() => audioSession.stopAudioSession());

test.each([
  ['a list in JSON', { availableAudioDeviceList: '["BLUETOOTH","SPEAKER_PHONE"]' }, 'speaker'],
  ['nothing selected', { selectedAudioDevice: 'NONE' }, null],
  ['nothing selected yet', { selectedAudioDevice: '' }, null],
])('reads %s', (_, changes, selectedOutput) => {
  const state = {
    availableAudioDeviceList: ['BLUETOOTH', 'SPEAKER_PHONE'],
    selectedAudioDevice: 'SPEAKER_PHONE',
    ...changes,
  };
  // The order counts here: the phone names BLUETOOTH first, yet the speaker is expected first.
  const availableOutputs = ['speaker', 'bluetooth'];
  expect(parseAndroidRouteState(state)).toEqual({ availableOutputs, selectedOutput });
});

// In turn: no state at all, no selection, an unknown device, an entry that is no text, and a
// selection that isn't among the devices.
test.each([
  null,
  { availableAudioDeviceList: ['SPEAKER_PHONE'] },
  { availableAudioDeviceList: ['RADIO'], selectedAudioDevice: 'NONE' },
  { availableAudioDeviceList: [null], selectedAudioDevice: 'NONE' },
  { availableAudioDeviceList: ['SPEAKER_PHONE'], selectedAudioDevice: 'EARPIECE' },
])('refuses a route that makes no sense: %j', (state) => {
  expect(() => parseAndroidRouteState(state)).toThrow('RTC_AUDIO_OUTPUT_UNAVAILABLE');
});

test('a call leaves the route to the phone until the user chooses', async () => {
  await audioSession.startAudioSession();
  // Without a mode the session starts as a call: call audio of the kind "audio", one request for
  // automatic routing, and no live route that would listen for changes.
  expect(phone).toMatchObject({ media: 'audio', choices: ['automatic'] });
  expect(countCallAudioListeners()).toBe(0);
  await audioSession.selectAudioOutput('speaker');
  expect((await audioSession.getAudioRouteState()).selectedOutput).toBe('speaker');
  await expect(audioSession.selectAudioOutput('bluetooth')).rejects.toThrow(
    'RTC_AUDIO_OUTPUT_UNAVAILABLE',
  );
  await audioSession.stopAudioSession();
  expect(phone.media).toBeNull();
});

describe('in a live room', () => {
  test('headphones come before the loudspeaker, and the earpiece never is chosen', async () => {
    await connect('BLUETOOTH', 'WIRED_HEADSET');
    await audioSession.startAudioSession('speaker');
    expect(phone).toMatchObject({ media: 'video', selected: 'BLUETOOTH' });
    await connect('WIRED_HEADSET');
    expect(phone.selected).toBe('WIRED_HEADSET');
    // The earpiece is still in the list here, but with no headphones left the loudspeaker is
    // taken.
    await connect();
    expect(phone.selected).toBe('SPEAKER_PHONE');
  });

  test('a Bluetooth link may take its time, a cable may not', async () => {
    phone.selected = 'SPEAKER_PHONE';
    phone.obeys = () => false;
    phone.devices.push('BLUETOOTH');
    // This start has to resolve although the phone doesn't obey, because the device it waits for
    // is a Bluetooth one.
    await audioSession.startAudioSession('speaker');
    await audioSession.stopAudioSession();

    phone.devices = ['SPEAKER_PHONE', 'WIRED_HEADSET'];
    await expect(audioSession.startAudioSession('speaker')).rejects.toThrow(
      'RTC_AUDIO_ROUTE_NOT_APPLIED',
    );
    // A start that fails cleans up after itself: call audio has ended and no listener stays
    // behind.
    expect([phone.media, countCallAudioListeners()]).toEqual([null, 0]);
  });

  test('a choice lasts until its device goes', async () => {
    await connect('WIRED_HEADSET');
    await audioSession.startAudioSession('speaker');
    await audioSession.selectAudioOutput('earpiece');
    await connect('WIRED_HEADSET', 'BLUETOOTH');
    // Newly connected Bluetooth would win an automatic choice, but the user's earpiece is still
    // there and stays.
    expect(phone.selected).toBe('EARPIECE');

    await expect(audioSession.selectAudioOutput('headset')).resolves.toBeUndefined();
    // The chosen headset is gone, so the choice ends with it and the automatic order applies
    // again.
    await connect('BLUETOOTH');
    expect(phone.selected).toBe('BLUETOOTH');
  });

  test('a choice that fails gives back the one before', async () => {
    await audioSession.startAudioSession('speaker');
    await audioSession.selectAudioOutput('earpiece');
    // Moves the phone away from the choice, so that the expectation below proves that the earpiece
    // was set again and not just left alone.
    phone.selected = 'SPEAKER_PHONE';
    await expect(audioSession.selectAudioOutput('bluetooth')).rejects.toThrow(
      'RTC_AUDIO_OUTPUT_UNAVAILABLE',
    );
    expect(phone.selected).toBe('EARPIECE');
    await audioSession.selectAudioOutput('default');
    expect(phone.selected).toBe('SPEAKER_PHONE');
  });

  test('the route is taken back from whatever used the sound meanwhile', async () => {
    await audioSession.startAudioSession('speaker');
    // Forgets the requests made by the start, so that the list then holds only what the repair
    // asks for.
    phone.choices = [];
    await audioSession.ensureAudioRoute();
    expect(phone.choices).toEqual(['SPEAKER_PHONE']);
    await audioSession.selectAudioOutput('earpiece');
    // After a choice, the repair has to return to that choice and not to the automatic
    // loudspeaker.
    phone.selected = 'SPEAKER_PHONE';
    await audioSession.ensureAudioRoute();
    expect(phone.selected).toBe('EARPIECE');
  });
});

test('without a router nothing can be chosen, and a phone can’t start', async () => {
  phone.isPresent = false;
  const nothing = { availableOutputs: [], selectedOutput: null };
  // Reading the route only gives an empty state without a router, whereas starting a call is an
  // error.
  expect(await audioSession.getAudioRouteState()).toEqual(nothing);
  await expect(audioSession.startAudioSession()).rejects.toThrow('CALL_AUDIO_UNAVAILABLE');
});
