/**
 * Tells whether '.mp4', in any letter case, ends the address or stands before '?' or '#'.
 */
export const isVideoURL = (address: string): boolean => /\.mp4(?:$|[?#])/i.test(address);
