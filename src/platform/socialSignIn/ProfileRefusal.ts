/** The provider signed the person in but would not tell who they are. The message is its own. */
export class ProfileRefusal extends Error {}
