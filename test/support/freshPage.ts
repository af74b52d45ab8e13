/** Before each test file that runs in a page: the page is as when people open the app for the first time, whatever ran before. */

// Pages share the browser's storage.
localStorage.clear();
for (const { name } of await indexedDB.databases()) {
  await new Promise<unknown>((resolve, reject) => {
    const request = indexedDB.deleteDatabase(name ?? "");
    request.onsuccess = resolve;
    request.onerror = () => reject(request.error);
  });
}
// The test's frame would get it from the first touch, but late: its fields would hear nothing of theirs until then.
window.focus();

// Only modules can wait.
export {};
