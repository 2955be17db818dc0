/** Written as the phone writes dates, to the second: users compare it with what they did. */
export function formatSecurityTime(time: string | null | undefined): string | null {
  return time ? new Date(time).toLocaleString() : null;
}

export function formatUtcTime(time: string): string {
  return `${new Date(time).toLocaleString(undefined, { timeZone: 'UTC' })} UTC`;
}
