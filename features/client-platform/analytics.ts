/** No analytics service is connected yet: nothing is sent. */
export async function initializeAmplitude(): Promise<void> {}

export function identifyUser(_userId: string): void {}

export function resetAmplitudeUser(): void {}

export function trackAppOpened(): void {}
