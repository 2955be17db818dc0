/** Seats of a live room whose presenters and guests sit apart; the host is a presenter. */
export const LIVE_PRESENTER_LIMIT = 10;
export const LIVE_GUEST_SEAT_LIMIT = 10;
/** The seat limit by which such a room is known. */
export const LIVE_INDEPENDENT_SEAT_LIMIT = LIVE_PRESENTER_LIMIT + LIVE_GUEST_SEAT_LIMIT;
/** Cameras shown at once. */
export const LIVE_VIDEO_TRACK_LIMIT = 8;
/** What one device receives of a room, sound and pictures. */
export const LIVE_RECEIVE_TRACK_LIMIT = LIVE_INDEPENDENT_SEAT_LIMIT + LIVE_VIDEO_TRACK_LIMIT;
/** How the service refuses one camera more. */
export const LIVE_VIDEO_SLOTS_FULL = 'RTC_LIVE_VIDEO_SLOTS_FULL';
