/*
 * Checks the seating and camera rules of the sample people: the cap of eight, and the order in
 * which cameras go on and off.
 */
import { adjustCameras, SAMPLE_PEOPLE, simulatedSeats } from './samplePeople';

/**
 * Gives the positions among the seats, not among all the people, of those with a camera on.
 */
const camerasOf = (people: readonly { camera: boolean }[]) =>
  people.flatMap(({ camera }, position) => (camera ? [position] : []));

test('a full room shows eight cameras, and no ninth can be switched on', () => {
  const seats = simulatedSeats(SAMPLE_PEOPLE, 10, 10);
  expect(camerasOf(seats)).toHaveLength(8);
  expect(adjustCameras(SAMPLE_PEOPLE, seats, 1)).toBe(SAMPLE_PEOPLE);
});

test('cameras come on from the first seat and go off from the last', () => {
  const seats = simulatedSeats(SAMPLE_PEOPLE, 1, 2);
  expect(camerasOf(seats)).toEqual([1, 2]);
  const more = adjustCameras(SAMPLE_PEOPLE, seats, 1);
  // The result holds all the people, so they are seated again before the cameras are compared.
  expect(camerasOf(simulatedSeats(more, 1, 2))).toEqual([0, 1, 2]);
  const fewer = adjustCameras(SAMPLE_PEOPLE, seats, -1);
  expect(camerasOf(simulatedSeats(fewer, 1, 2))).toEqual([1]);
});
