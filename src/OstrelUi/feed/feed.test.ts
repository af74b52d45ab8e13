import { beforeEach, expect, test, vi } from "vitest";
import { signal, takeRequests } from "../../../test/support/hostRequests.ts";
import { host } from "../../../test/support/kitHost.ts";
import { Toolbar } from "../toolbars/Toolbar.ts";
import { OstrelUiRSSView } from "./OstrelUiRSSView.ts";

const article = (title: string) => ({ title, desc: "", link: `https://example.com/?a=${title}&b` });
const takeAnswers = () =>
  takeRequests().map(
    ({ name, data: { Id } }) =>
      (reply: object) =>
        signal(name, { Id, ...reply }),
  );
const openedAddress = () => host.take("View_LoadWebPage").at(-1)?.at(-1);

beforeEach(() => {
  host.take();
});

test("the latest articles stand on top, and answers to an earlier refresh are dropped", async () => {
  const view = new OstrelUiRSSView(["a", "b"], Toolbar);
  const [late] = takeAnswers();
  view.updateButtonPressed();
  const [first, second] = takeAnswers();
  await late({ Data: { articles: [article("old")] } });
  expect(view.m_spinner).not.toBeNull();
  await first({ Data: { articles: [article("1"), article("2")] } });
  await second({ Error: { Message: "No network" } });
  expect([view.m_spinner, view.m_list.GetItemCount()]).toEqual([null, 2]);
  const row = view.CreateItemView();
  const title = vi.spyOn(row.m_name, "SetText");
  view.ConfigureItemView(row, 0);
  expect(title).toHaveBeenCalledWith("2");

  view.m_list.SelectItem(1, 0);
  expect(openedAddress()).toBe("https://example.com/?a=1&b");
  view.updateButtonPressed();
  expect(view.m_list.GetSelectedItemCount()).toBe(0);
  const [afterTheEnd] = takeAnswers();
  view._OnDestroy();
  await afterTheEnd({ Data: { articles: [article("3")] } });
  expect(view.items).toEqual([]);
});

test("a feed without news ends the wait, and takes nothing from the others", async () => {
  const view = new OstrelUiRSSView(["a", "b", "c"], Toolbar);
  const [none, news, nothing] = takeAnswers();
  await none({ Data: {} });
  expect(view.m_spinner).toBeNull();
  await news({ Data: { articles: [article("1")] } });
  await nothing({ Data: null });
  expect([view.items.length, view.m_list.GetItemCount()]).toEqual([1, 1]);
});

test("one article opens through the sign-in page, in the screen's own toolbar", async () => {
  const toolbar = new Toolbar("News");
  const view = new OstrelUiRSSView(["a"], Toolbar, toolbar, null, null, true);
  const [login, feed] = takeAnswers();
  await feed({ Data: { articles: [article("1")] } });
  view.OnItemSelected(0);
  expect(openedAddress()).toBe("https://example.com/?a=1&b");
  await login({ Data: { loginUrl: "https://login.example/?to=" } });
  const before = toolbar.GetViews().length;
  view.OnItemSelected(0);
  expect(openedAddress()).toBe("https://login.example/?to=https%3A%2F%2Fexample.com%2F%3Fa%3D1%26b");
  view.OnItemSelected(0);
  expect(openedAddress()).toBe("https://example.com/?a=1&b");
  expect(toolbar.GetViews()).toHaveLength(before);
  view.OnPageBack();
  expect(toolbar.GetViews()).toHaveLength(before - 1);
  view._OnDestroy();
});
