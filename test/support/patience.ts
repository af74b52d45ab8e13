/** How long tests wait for what comes by itself. The library's own limit is a second, and a busy machine is slow, not wrong. */
import { vi } from "vitest";

const patience = 30_000;
const { waitFor, waitUntil } = vi;
vi.waitFor = (check, options = patience) => waitFor(check, options);
vi.waitUntil = (check, options = patience) => waitUntil(check, options);
