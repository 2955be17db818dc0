/*
 * Takes the gate through refusal, takeover and cancelling.
 */
import { CommunityOperationGate } from './communityOperationGate';

test('one owner runs one operation at a time, and another one ends it', () => {
  const gate = new CommunityOperationGate();
  const first = gate.begin('join');
  expect(gate.begin('join')).toBeUndefined();
  const second = gate.begin('leave');
  expect(first?.abort.signal.aborted).toBe(true);
  // The first flight has been replaced, so finishing it late must not free the gate: 'leave' is
  // still refused below.
  if (first) gate.finish(first);
  expect(gate.begin('leave')).toBeUndefined();
  gate.cancel('leave');
  expect(second?.abort.signal.aborted).toBe(true);
  expect(gate.begin('leave')).toBeDefined();
});
