/** Who signs in by the web page, and the licence agreement that new users see. */

export const account = { userName: "robin@example.com", displayName: "Robin Field" };

export const licenceAgreement =
  "<h1>Sample agreement</h1><p>This text stands where the licence agreement would. It binds nobody.</p>";
