const entities: Record<string, string> = {
  "&": "&amp;",
  "<": "&lt;",
  ">": "&gt;",
  '"': "&quot;",
  "'": "&#39;",
};

/** Text as it stands in a page, also between quotes. */
const escapeHtml = (text: string): string => text.replace(/[&<>"']/g, (sign) => entities[sign]);

/** A page that shows nothing but a text, in its middle. The text may come from anywhere. */
export function messagePage(message: string, fontFamily: string): string {
  const family = escapeHtml(JSON.stringify(fontFamily));
  const centred = ["-webkit-", "-ms-", ""]
    .map((prefix) => `${prefix}transform: translate(-50%, -50%)`)
    .join("; ");
  return `<!DOCTYPE html>
<html><head><meta charset="utf-8"><meta http-equiv="X-UA-Compatible" content="IE=9">
<meta name="viewport" content="width=device-width"></head>
<body style="background: #f0f0f0">
<div style="font-family: ${family}, sans-serif; font-size: 20px; text-align: center; position: absolute; top: 50%; left: 50%; width: 80%; ${centred}">${escapeHtml(message)}</div>
</body></html>`;
}
