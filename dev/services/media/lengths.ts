export const CLIP_SECONDS = 3
/** 125 frames of 192 bytes: exactly three seconds at 48 kHz and 64 kbit/s. */
export const CLIP_BYTES = 24_000
export const FILM_SECONDS = 20
