/*
 * Pins the heights at which an open drawer changes its form, and the lower and upper limits of the
 * panel's height.
 */
import { drawerForm, drawerHeight } from './drawerSize';

test.each([
  [41, 'hidden'],
  [95, 'docked'],
  [96, 'expanded'],
])('an open drawer with %s points is %s', (height, form) => {
  expect(drawerForm(true, 300, height)).toBe(form);
});

test.each([
  [112, 96, 92],
  [612, 300, 280],
  [10, 300, 92],
])('a panel of %s points in %s is %s high', (preferred, available, height) => {
  expect(drawerHeight(preferred, available)).toBe(height);
});
