/**
 * The provider signed the person in but did not return their profile. The message is the
 * provider's.
 */
export class ProfileError extends Error {}
