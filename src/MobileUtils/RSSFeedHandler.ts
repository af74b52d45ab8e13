/** News from the web. */
import { BaseHandler, type Callbacks } from "./BaseHandler.ts";

export interface Article {
  title: string;
  desc: string;
  /** The address of its page. */
  link: string;
}

export class RSSFeedHandler extends BaseHandler {
  GetFeedData(dataSource: string, ...callbacks: Callbacks<{ articles: Article[] }>) {
    return this._Request("GetRSSData", { dataSource }, ...callbacks);
  }
  /** With an article's escaped address behind it, the answer leads there through a sign-in page. */
  GetLoginUrl(...callbacks: Callbacks<{ loginUrl: string }>) {
    return this._Request("GetLoginUrl", {}, ...callbacks);
  }
}
