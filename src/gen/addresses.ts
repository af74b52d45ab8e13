/** The web addresses that the app opens. They are the owner's to set: until then they lead to example pages. */
const identityService = "https://identity.example.com";

export const PASSWORD_RESET_URL = `${identityService}/Oskan/Account/PasswordReset`;
export const REGISTRATION_URL = `${identityService}/Oskan/Registration`;
