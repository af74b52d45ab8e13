/**
 * What a desktop host's web view runs in each page of the sign-in: it finds the security token that was made for the app and sends
 * it back in pieces. The texts are for old browsers, and define what later ones call.
 */

/** The name of each function, and the function itself. */
const functions = {
  ToJsonString: `function (s) {
    return '"' + s.replace(/\\\\/g, "\\\\\\\\").replace(/"/g, '\\\\"') + '"';
  }`,
  FindXmlElement: `function (s, startTag, endTag, includeStartEndTags) {
    var start = s.indexOf(startTag), end = s.indexOf(endTag);
    if (start < 0 || end < 0) return "";
    return includeStartEndTags ? s.substring(start, end + endTag.length) : s.substring(start + startTag.length, end);
  }`,
  // The web view takes what is sent by such navigations, and cancels them.
  ReturnToken: `function (tokenString) {
    var size = 1000, rest = encodeURIComponent(ToJsonString(tokenString));
    for (; rest.length > size; rest = rest.substring(size)) {
      window.location.href = "mobilevyl://sendjson?partialdata=" + rest.substring(0, size);
    }
    window.location.href = "mobilevyl://sendjson?data=" + rest;
  }`,
  // The sign-in may pass through pages with tokens for others.
  CheckForToken: `function () {
    var field = document.getElementsByName("wresult")[0];
    if (!field) return;
    var response = decodeURIComponent(field.getAttribute("value") || "");
    var assertion = FindXmlElement(response, "<saml:Assertion ", "</saml:Assertion>", true);
    var audience = FindXmlElement(assertion, "<saml:Audience>", "</saml:Audience>", false);
    if (audience && audience === g_appRelyingPartyUri) ReturnToken(assertion);
  }`,
  SetupTokenCheck: `function () {
    var state = document.readyState;
    if (state === "loading" || state === "uninitialized") window.addEventListener("DOMContentLoaded", CheckForToken);
    else CheckForToken();
  }`,
  PreventDragDrop: `function () {
    var state = document.readyState;
    if (state === "loading" || state === "uninitialized") window.addEventListener("DOMContentLoaded", PreventDragDrop);
    else document.body.ondragover = function () { return false; };
  }`,
};

/** To be run one after the other. */
export function tokenScripts(appRelyingPartyUri: string): string[] {
  return [
    // The address comes from outside: as a literal it can't end the text that it stands in.
    `var g_appRelyingPartyUri = ${JSON.stringify(appRelyingPartyUri)};`,
    ...Object.entries(functions).map(([name, source]) => `var ${name} = ${source};`),
    "SetupTokenCheck();",
    "PreventDragDrop();",
  ];
}
