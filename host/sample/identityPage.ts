/**
 * The identity service's web page, as small as can be: a form that refuses wrong passwords itself, and afterwards a page with the
 * assertion in the field "wresult". A script looks for it there and posts it to the window that the page lies in.
 */
import { hostText } from "../bridge/strings.ts";
import { accounts, samplePassword } from "./services/account.ts";

/**
 * Goes as it stands into the page's style element. The alert paragraph keeps a height of 24px
 * while it is empty, so that the buttons below don't jump when a one-line refusal appears in it.
 */
const style = `
  body { margin: 0; padding: 24px 16px; font: 16px/1.4 system-ui, sans-serif; color: #212529; background: #fff }
  main { max-width: 360px; margin: auto }
  h1 { font-size: 24px; margin: 0 0 16px }
  label { display: block; font-weight: 600; font-size: 14px; margin-bottom: 12px }
  input { box-sizing: border-box; width: 100%; height: 44px; margin-top: 4px; padding: 0 12px; font: inherit; border: 1px solid #85929d; border-radius: 4px }
  button { font: inherit; cursor: pointer; border: 0; border-radius: 4px; min-height: 44px }
  [type=submit] { width: 100%; color: #fff; background: #0a6ebd; font-weight: 600 }
  [role=alert] { color: #b30808; min-height: 24px; margin: 8px 0 }
  h2 { font-size: 14px; margin: 16px 0 4px }
  .account { display: block; width: 100%; margin-bottom: 4px; padding: 4px 12px; text-align: left; background: #eef2f6; color: inherit }
  .account small { display: block; color: #59636e }
  .link { padding: 0 8px 0 0; background: none; color: #0a6ebd; font-size: 14px }
  :focus-visible { outline: 2px solid #0a6ebd; outline-offset: 2px }`;

/**
 * The button has type "button", so it doesn't submit anything, and it is what the script's click
 * listener looks for. It has no name, which sends the listener into the branch that fills in the
 * form from the button's value. The user name goes into the markup as it is, so it must be free of
 * quotes and angle brackets. It must also be in lower case: the script lowers what was typed
 * before it compares.
 */
const accountButton = ({ userName, description }: (typeof accounts)[number]) =>
  `<button type="button" class="account" value="${userName}">${userName}<small>${hostText(description)}</small></button>`;

/** Runs before the page has its buttons, so that no tap comes too early. Its only argument is what it needs to know. */
const script = `({ userNames, password, audience, refusal, noNetwork }) => {
  const send = (message) => parent.postMessage(JSON.stringify(message), "*");
  const tell = (text) => (document.querySelector("[role=alert]").textContent = text);

  function checkForToken() {
    const field = document.getElementsByName("wresult")[0];
    const response = decodeURIComponent(field?.getAttribute("value") ?? "");
    const assertion = /<saml:Assertion .*?<\\/saml:Assertion>/s.exec(response)?.[0];
    if (assertion) send({ assertion });
  }
  function showToken(userName) {
    const assertion = '<saml:Assertion ID="_' + Math.random().toString(36).slice(2) + '"><saml:NameID>' + userName +
      "</saml:NameID><saml:Audience>" + audience + "</saml:Audience></saml:Assertion>";
    const field = document.createElement("input");
    field.type = "hidden";
    field.name = "wresult";
    field.setAttribute("value", encodeURIComponent("<t:Response>" + assertion + "</t:Response>"));
    document.body.replaceChildren(field);
    checkForToken();
  }

  document.addEventListener("submit", (event) => {
    event.preventDefault();
    const form = event.target;
    const userName = form.user.value.trim().toLowerCase();
    if (!navigator.onLine) tell(noNetwork);
    else if (userNames.includes(userName) && form.password.value === password) showToken(userName);
    else {
      tell(refusal);
      form.password.select();
    }
  });
  document.addEventListener("click", ({ target }) => {
    const button = target.closest("button[type=button]");
    if (!button) return;
    if (button.name === "failure") send({ failure: button.value });
    else {
      const [form] = document.forms;
      form.user.value = button.value;
      form.password.value = password;
      tell("");
      form.querySelector("[type=submit]").focus();
    }
  });
}`;

/** Inside a script no text may end it. */
const literal = (value: unknown) => JSON.stringify(value).replaceAll("<", "\\u003c");

/**
 * Returns the whole document as one string, for a window inside another one. On submit the script
 * compares the name and password, replaces the body with the hidden field, reads that field back,
 * decodes it, cuts out the assertion and posts it to the parent as JSON with the key "assertion".
 * The failure buttons post the key "failure" instead. The audience ends up in the assertion's
 * Audience element. It needs a global document, from which it takes the language.
 */
export function identityPage(audience: string): string {
  // The script is text that runs in another document, so it can't reach this module's variables:
  // whatever it uses must be in here, under the names that its parameter takes apart. As "literal"
  // writes each "<" as an escape, a text with a closing script tag stays a string, and the script
  // reads the same characters again.
  const known = {
    userNames: accounts.map(({ userName }) => userName),
    password: samplePassword,
    audience,
    refusal: hostText("wrongEmailOrPassword"),
    noNetwork: hostText("noNetwork"),
  };
  // Serves as the document's title, as the heading and as the submit button's text.
  const title = hostText("signIn");
  // With "novalidate" the browser's own check of the email field can't hold back the submit event,
  // so it's the script that answers. The script reads the fields as form.user and form.password,
  // hence their names. The listeners sit on the document, so they also hear buttons that are
  // parsed after them.
  return `<!doctype html><html lang="${document.documentElement.lang}"><meta charset="utf-8"><title>${title}</title><style>${style}</style>
<script>(${script})(${literal(known)})</script>
<main><form novalidate><h1>${title}</h1>
<label>${hostText("email")}<input name="user" type="email" autocomplete="username" autocapitalize="none" spellcheck="false"></label>
<label>${hostText("password")}<input name="password" type="password" autocomplete="current-password"></label>
<button type="submit">${title}</button><p role="alert"></p></form>
<h2>${hostText("sampleAccounts")}</h2>${accounts.map(accountButton).join("")}
<h2>${hostText("sampleFailures")}</h2>
<button type="button" class="link" name="failure" value="page">${hostText("samplePageFailure")}</button>
<button type="button" class="link" name="failure" value="view">${hostText("sampleViewFailure")}</button></main></html>`;
}
