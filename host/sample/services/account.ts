/** Who can sign in here, and the licence agreement that new users see. */
import type { HostTextName } from "../../bridge/strings.ts";

export interface Account {
  userName: string;
  displayName: string;
  /** In milliseconds. Without one the session lasts. */
  sessionLength?: number;
  /** The identity service knows the account, but the app's server turns it away. */
  isRefused?: boolean;
  /** For people who try the accounts: one of the host's texts. */
  description: HostTextName;
}

export const accounts: readonly Account[] = [
  { userName: "robin@example.com", displayName: "Robin Field", description: "sampleAccountStays" },
  {
    userName: "kim@example.com",
    displayName: "Kim Berg",
    sessionLength: 60_000,
    description: "sampleAccountEnds",
  },
  {
    userName: "sam@example.com",
    displayName: "Sam Hill",
    isRefused: true,
    description: "sampleAccountRefused",
  },
];

/** Of all of them. */
export const samplePassword = "harbour-17";

export const licenceAgreement = `<!doctype html><meta charset="utf-8">
<style>body { font: 16px/1.5 system-ui, sans-serif; margin: 16px; color: #212529 }</style>
<h1>Sample agreement</h1><p>This text stands where the licence agreement would. It binds nobody.</p>`;

/** For forms that don't offer the accounts themselves. */
export const identityHint = `Sample accounts: ${accounts.map(({ userName }) => userName).join(", ")}. Password: ${samplePassword}`;
