/**
 * Gives tests an installation time that they can replace by hand.
 */
let installedAt = new Date('2026-01-01T00:00:00.000Z');

export const readInstallationTime = async (): Promise<Date> => installedAt;

export function setInstallationTime(time: string): void {
  installedAt = new Date(time);
}
