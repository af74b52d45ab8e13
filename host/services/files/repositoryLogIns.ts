/** What the user has signed on to repositories with. In memory only, since it holds a password, and no longer than he works here. */
import { memory } from "../service.ts";

export const logInsOf = memory(() => ({
  credentials: null as { username?: string; password?: string } | null,
}));
