/** News from the web, and the page that signs the user in to read them. */
import { articles, readerSignIn } from "../sample/services/feeds.ts";
import type { UtilityService } from "./service.ts";

export const feedService: UtilityService = {
  GetRSSData: async (_, { delay }) => {
    await delay(300);
    return { articles };
  },
  GetLoginUrl: () => ({ loginUrl: readerSignIn }),
};
