/** The web addresses that the app opens. They are the owner's to set: until then they lead to example pages. */
const identityService = "https://identity.example.com";
const community = "https://community.example.com/orvendel";

export const COMMUNITY_URL = community;
export const WHATS_NEW_URL = `${community}/whats-new`;
export const ONLINE_HELP_URL = `${community}/help`;

export const PASSWORD_RESET_URL = `${identityService}/Oskan/Account/PasswordReset`;
export const REGISTRATION_URL = `${identityService}/Oskan/Registration`;
